#pragma once

#include "game/gameplay/board/camera/CameraControllerBase_core.h"

namespace game {

/// An orthographic camera straight above the board. When the player turns the mouse wheel, the board doesn't move at
/// the pointer.
class OrthographicCameraController : public CameraControllerBase_core {
public:
  glm::quat FacingRotation() const override { return {1, 0, 0, 0}; }
  float PieceScale() const override { return magnifier(); }

protected:
  Distances distances(bool isSmallScreen, bool isLargeBoard) const override;
  Manner manner() const override {
    return {.MoveTime = 0.65, .ZoomTime = 1, .IsStickSmooth = true, .KeepsPointAtEdge = false};
  }
  void aim(const CameraView& view) override;
  glm::vec2 steadyPixel(const glm::vec2& pointer) const override { return pointer; }
};

}  // namespace game
