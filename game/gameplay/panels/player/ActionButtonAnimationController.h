#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"

namespace game {

/// Everything that moves around the Confirm button: the ring behind it, the Skip button that slides out of the ring,
/// and the rays and circles that mark the end of a turn.
class ActionButtonAnimationController : public engine::Element {
public:
  /// The speed of the ring, in percent of its usual speed.
  enum class SpinningSpeed { Stop = 0, Slow = 100, Fast = 250 };

  engine::Ref<engine::PictureView> Ring;
  engine::Ref<engine::PictureView> ConfirmRays;
  engine::Ref<engine::PictureView> ConfirmCircles;
  engine::Ref<engine::ElementGroup> SkipButton;
  /// The place of the Skip button beside the ring, and the middle of the ring.
  glm::vec2 SkipPlace{0}, Center{0};

  /// Lets the ring reach this speed within half a second.
  void SetSpinningSpeed(SpinningSpeed speed);
  void SetSkipButtonVisibility(bool visible);
  /// Whether the Skip button is shown. It's false as soon as the button begins to slide back.
  bool IsSkipShowing() const { return skipShowing; }
  /// Shows or hides the rays.
  void EnableConfirmParticles(bool enable);
  /// Sends the circles out once.
  void PlayConfirmParticles();

private:
  void accelerate(float from, float to);
  void turnRing(float degrees);

  SpinningSpeed wantedSpeed = SpinningSpeed::Stop;
  /// The present speed as a part of the usual one, and the angle in degrees.
  float speed = 0;
  float angle = 0;
  bool skipShowing = false;
};

}  // namespace game
