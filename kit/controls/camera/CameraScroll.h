#pragma once

#include "game/gameplay/board/camera/OrthographicCameraController.h"

namespace game {

/// A camera that looks straight down and can follow a moving object. The game itself doesn't use it.
class CameraScroll : public OrthographicCameraController {
public:
  engine::Ref<engine::Node> TargetObject;
  /// About how many seconds the camera lags behind the target.
  float Damping = 1;
  /// How far to the right of the target the camera looks, in units of the world.
  float LookAheadFactor = 3;

  /// Follows the target until the player moves the camera or the target is destroyed.
  void StartFollowing();
  void EndFollowing() { following = false; }

  /// Zooms smoothly. `cameraSize` is half the height of the visible area, in units of the board.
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
