#pragma once

#include "engine/interface/Graphic.h"

namespace game {

/// Highlights the picture of a toggle while the toggle is on. The toggles choose the view of the board.
class CameraViewToggle : public engine::Component {
public:
  engine::Ref<engine::Graphic> MapImage;
  engine::Ref<engine::Graphic> StrokeImage;

  void SetSelected(bool value);

protected:
  void OnCreated() override;
  void OnEnabled() override;
};

}  // namespace game
