#pragma once

#include "game/gameplay/board/camera/CameraControllerBase_core.h"

namespace game {

/// A perspective camera that looks at the board from the south, like a player at the table. The nearer the camera is,
/// the flatter is its view.
class PerspectiveCameraController : public CameraControllerBase_core {
public:
  glm::quat FacingRotation() const override;
  float PieceScale() const override;

protected:
  Distances distances(bool isSmallScreen, bool isLargeBoard) const override;
  Manner manner() const override {
    return {.MoveTime = 0.8, .ZoomTime = 0.8, .IsStickSmooth = false, .KeepsPointAtEdge = true};
  }
  void aim(const CameraView& view) override;
  glm::vec2 steadyPixel(const glm::vec2& pointer) const override;
};

}  // namespace game
