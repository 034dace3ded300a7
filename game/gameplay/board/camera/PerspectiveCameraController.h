#pragma once

#include "game/gameplay/board/camera/CameraControllerBase_core.h"

namespace game {

/// Looks at the board from the south, as somebody who sits at the table. The nearer it is, the flatter it looks.
class PerspectiveCameraController : public CameraControllerBase_core {
public:
  glm::quat FacingRotation() const override;
  float PieceScale() const override;

protected:
  Distances distances(bool isSmallScreen, bool isLargeBoard) const override;
  void aim(const Sight& sight) override;
  glm::vec2 steadyPixel(const glm::vec2& pointer) const override;
};

}  // namespace game
