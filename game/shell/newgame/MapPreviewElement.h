#pragma once

#include <cstdint>

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"

namespace game {

enum class MapName : int32_t;

/// Shows a large picture of a map. A click on it confirms the map.
class MapPreviewElement : public engine::Component {
public:
  engine::Ref<engine::Label> MapHeaderText;
  engine::Ref<engine::PictureView> MapImage;
  engine::Ref<engine::Button> MapButton;

  void Setup(MapName mapName);
};

}  // namespace game
