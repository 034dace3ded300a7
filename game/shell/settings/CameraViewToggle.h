#pragma once

#include "engine/interface/Graphic.h"

namespace game {

/// Shows which view of the board is chosen, on the node of its toggle.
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
