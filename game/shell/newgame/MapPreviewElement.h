#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/foundation/Enums.h"

namespace game {

/// Shows a map large. A press on it goes on with that map.
class MapPreviewElement : public engine::Component {
public:
  engine::Ref<engine::Label> MapHeaderText;
  engine::Ref<engine::PictureView> MapImage;
  engine::Ref<engine::Button> MapButton;

  void Setup(MapName mapName);
};

}  // namespace game
