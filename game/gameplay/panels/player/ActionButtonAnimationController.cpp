#include "game/gameplay/panels/player/ActionButtonAnimationController.h"

#include <cmath>
#include <glm/gtc/quaternion.hpp>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"

namespace game {

namespace {

/// The usual speed of the ring, in degrees per second.
constexpr float UsualSpeed = 20;
constexpr double AccelerationTime = 0.5;
constexpr double RayTurnTime = 8;
constexpr double SlideTime = 0.4;
constexpr double CircleTime = 0.9;
constexpr float CircleGrowth = 1.7f;
constexpr float CircleAlpha = 0.7f;

glm::quat rotationOf(float degrees) {
  return glm::angleAxis(glm::radians(-degrees), glm::vec3(0, 0, 1));
}

}  // namespace

void ActionButtonAnimationController::SetSpinningSpeed(SpinningSpeed wanted) {
  if (std::exchange(wantedSpeed, wanted) == wanted) return;
  accelerate(speed, static_cast<float>(wanted) / 100);
}

void ActionButtonAnimationController::accelerate(float from, float to) {
  constexpr auto Time = static_cast<float>(AccelerationTime);
  engine::StopMotions(*Ring);
  const float start = angle;
  const auto gainSpeed = [this, start, from, to](float part) {
    speed = from + (to - from) * part;
    turnRing(start + UsualSpeed * Time * part * (from + speed) / 2);
  };
  engine::Run(*Ring, gainSpeed, {.Duration = AccelerationTime, .Curve = engine::Ease::Linear})
      .SetCompletion([this, to] {
        if (to == 0) return;
        const auto turnOnce = [this, first = angle](float part) { turnRing(first + 360 * part); };
        engine::Run(*Ring, turnOnce, {.Duration = 360 / (UsualSpeed * to), .Curve = engine::Ease::Linear}).Repeat();
      });
}

void ActionButtonAnimationController::turnRing(float degrees) {
  // Moves in whole degrees. Smaller steps aren't visible, and each one would need a new frame.
  const bool isVisible = std::floor(degrees) != std::floor(angle);
  angle = degrees;
  if (isVisible) Ring->GetTransform().SetLocalRotation(rotationOf(std::floor(angle)));
}

void ActionButtonAnimationController::SetSkipButtonVisibility(bool visible) {
  if (std::exchange(skipShowing, visible) == visible) return;
  engine::Node& button = SkipButton->GetNode();
  if (visible && !button.IsSwitchedOn()) {
    engine::Rectangle::Of(button).SetAnchoredPosition(Center);
    button.GetTransform().SetLocalScale(glm::vec3(0));
    SkipButton->SetAlpha(0);
  }
  if (visible) button.SetActive(true);
  // A button that slides away doesn't take clicks, because it belongs to an earlier decision.
  SkipButton->SetBlocksHits(visible);
  const engine::Pace pace{.Duration = SlideTime};
  engine::Move(engine::AnchoredPositionOf(button), visible ? SkipPlace : Center, pace);
  engine::Move(engine::AlphaOf(*SkipButton), visible ? 1 : 0, pace);
  engine::Move(engine::LocalScale(button), glm::vec3(visible ? 1 : 0), pace).SetCompletion([this] {
    SkipButton->GetNode().SetActive(skipShowing);
  });
}

void ActionButtonAnimationController::EnableConfirmParticles(bool enable) {
  engine::Node& rays = ConfirmRays->GetNode();
  if (rays.IsSwitchedOn() == enable) return;
  rays.SetActive(enable);
  engine::StopMotions(*ConfirmRays);
  if (!enable) return;
  const auto turnOnce = [&rays](float part) { rays.GetTransform().SetLocalRotation(rotationOf(360 * part)); };
  engine::Run(*ConfirmRays, turnOnce, {.Duration = RayTurnTime, .Curve = engine::Ease::Linear}).Repeat();
}

void ActionButtonAnimationController::PlayConfirmParticles() {
  engine::Node& circles = ConfirmCircles->GetNode();
  circles.SetActive(true);
  engine::MoveFrom(engine::AlphaOf(*ConfirmCircles), CircleAlpha, 0, {.Duration = CircleTime});
  engine::MoveFrom(engine::LocalScale(circles), glm::vec3(1), glm::vec3(CircleGrowth), {.Duration = CircleTime})
      .SetCompletion([&circles] { circles.SetActive(false); });
}

}  // namespace game
