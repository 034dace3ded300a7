#include "game/gameplay/board/camera/PerspectiveCameraController.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include "engine/scene/Transform.h"

namespace game {

namespace {

constexpr float FieldOfView = 60;
/// What its tilt follows: heights above the board, with the degrees between its sight and a plumb line.
constexpr float LowHeight = 5;
constexpr float HighHeight = 20;
constexpr float LowTilt = 50;
constexpr float HighTilt = 30;

/// Pieces shrink as the camera comes near, where it looks so flat that they would cover each other.
constexpr float LowPieces = 0.5f;
constexpr float HighPieces = 1;
constexpr float WholeHeight = 28;

/// In radians.
float tiltAt(float height) {
  return glm::radians(glm::mix(LowTilt, HighTilt, glm::smoothstep(LowHeight, HighHeight, height)));
}

}  // namespace

CameraControllerBase_core::Distances PerspectiveCameraController::distances(bool isSmallScreen,
                                                                            bool isLargeBoard) const {
  if (isSmallScreen) return {7, isLargeBoard ? 24.f : 18.f, 14, 1, 5};
  return {10, isLargeBoard ? 40.f : 30.f, 18, 1, 5};
}

void PerspectiveCameraController::aim(const Sight& sight) {
  const float tilt = tiltAt(sight.Distance);
  Camera->SetPerspective(FieldOfView);
  auto& place = Camera->GetTransform();
  place.SetRotation(glm::angleAxis(-tilt, glm::vec3(1, 0, 0)));
  place.SetPosition({sight.Middle - glm::vec2(0, std::tan(tilt) * sight.Distance), -sight.Distance});
}

float PerspectiveCameraController::halfHeightAt(float distance) const {
  return std::tan(glm::radians(FieldOfView / 2)) * distance / std::cos(tiltAt(distance));
}

glm::vec2 PerspectiveCameraController::steadyPixel(const glm::vec2& /*pointer*/) const {
  return screen() * 0.5f;
}

glm::quat PerspectiveCameraController::FacingRotation() const {
  return Camera->GetTransform().Rotation();
}

float PerspectiveCameraController::PieceScale() const {
  const float height = -Camera->GetTransform().Position().z;
  return glm::mix(LowPieces, HighPieces, glm::clamp((height - LowHeight) / (WholeHeight - LowHeight), 0.f, 1.f));
}

}  // namespace game
