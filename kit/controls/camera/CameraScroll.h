#pragma once

#include "game/gameplay/board/camera/OrthographicCameraController.h"

namespace game {

/// Looks straight down like the camera of a game, and can follow something that moves. For scenes of their own.
class CameraScroll : public OrthographicCameraController {
public:
  engine::Ref<engine::Node> TargetObject;
  /// Seconds that it stays behind, about.
  float Damping = 1;
  /// How far to the right of it the camera looks.
  float LookAheadFactor = 3;

  /// Until the player moves the camera himself, or the target is gone.
  void StartFollowing();
  void EndFollowing() { following = false; }
  bool IsFollowing() const { return following; }

  /// Half of the board's units that are seen from the lower to the upper edge.
  void AnimateCameraSize(float cameraSize) { travelTo(cameraSize, screen() * 0.5f); }

protected:
  Distances distances(bool isSmallScreen, bool isLargeBoard) const override;
  void OnCreated() override;
  void OnUpdate() override;

private:
  bool following = false;
  glm::vec2 velocity{0};
};

}  // namespace game
