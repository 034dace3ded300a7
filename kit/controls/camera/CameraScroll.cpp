/*
 * Moves the camera after a target in small steps, one per update, and carries the velocity over
 * between them. A drag of the camera ends the following.
 */
#include "kit/controls/camera/CameraScroll.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Scene.h"

namespace game {

CameraControllerBase_core::Distances CameraScroll::distances(bool isSmallScreen, bool /*isLargeBoard*/) const {
  return isSmallScreen ? Distances{5, 9.5f, 8, 0.5f, 20} : Distances{8, 14, 9, 0.5f, 20};
}

void CameraScroll::OnCreated() {
  Listen(OnCameraDragged, &CameraScroll::EndFollowing);
}

void CameraScroll::StartFollowing() {
  following = static_cast<bool>(TargetObject);
  velocity = glm::vec2(0);
}

void CameraScroll::OnUpdate() {
  OrthographicCameraController::OnUpdate();
  // A lost target clears the flag, so a new one is followed only after another StartFollowing.
  following = following && TargetObject;
  if (!following) return;
  // A critically damped spring, which moves the camera to the goal without swinging past it.
  const auto seconds = static_cast<float>(GetScene().GetClock().Delta());
  // The lower limit prevents a division by zero.
  const float stiffness = 2 / std::max(Damping, 0.01f);
  const glm::vec2 goal = glm::vec2(TargetObject->GetTransform().Position()) + glm::vec2(LookAheadFactor, 0);
  const glm::vec2 way = glm::vec2(Camera->GetTransform().Position()) - goal;
  // With a Damping of 1 the stiffness is 2. From rest, half a second turns a distance of 1 into (1
  // + 1) * exp(-1), about 0.74.
  const glm::vec2 push = (velocity + stiffness * way) * seconds;
  const float rest = std::exp(-stiffness * seconds);
  velocity = (velocity - stiffness * push) * rest;
  MoveCameraToPosition({goal + (way + push) * rest, 0}, false);
}

}  // namespace game
