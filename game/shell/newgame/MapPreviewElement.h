#pragma once

#include <cstdint>

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"

namespace game {

enum class MapName : int32_t;

/// Shows a map large. A press on it goes on with that map.
class MapPreviewElement : public engine::Component {
public:
  engine::Ref<engine::Label> MapHeaderText;
  engine::Ref<engine::PictureView> MapImage;
  engine::Ref<engine::Button> MapButton;
  /// For whom the map is, or that it has more rules.
  engine::Ref<engine::Label> Note;

  void Setup(MapName mapName);
};

}  // namespace game
