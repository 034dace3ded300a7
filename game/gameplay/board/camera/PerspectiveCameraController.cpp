#include "game/gameplay/board/camera/PerspectiveCameraController.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include "engine/scene/Transform.h"

namespace game {

namespace {

/// The vertical field of view in degrees. It is narrow, so that texts at the far side of the board aren't much smaller.
constexpr float FieldOfView = 25;
// The camera's tilt depends on its height above the board. The next four values are two heights in board units, and the
// tilt at each of them, in degrees from a vertical line.
constexpr float LowHeight = 13;
constexpr float HighHeight = 52;
constexpr float LowTilt = 50;
constexpr float HighTilt = 30;

/// The scale of pieces when the camera is at its lowest position. Its view is flat there, so that larger pieces would
/// cover each other.
constexpr float LowPieces = 0.5f;
/// The height of the camera from which on pieces have their full size, in board units.
constexpr float FullSizeHeight = 75;

/// The tilt of the camera at a height above the board, in radians from a vertical line.
float tiltAt(float height) {
  return glm::radians(glm::mix(LowTilt, HighTilt, glm::smoothstep(LowHeight, HighHeight, height)));
}

}  // namespace

CameraControllerBase_core::Distances PerspectiveCameraController::distances(bool isSmallScreen,
                                                                            bool isLargeBoard) const {
  if (isSmallScreen) return {18, isLargeBoard ? 52.f : 43.f, 36, 2, 5};
  return {26, isLargeBoard ? 93.f : 62.f, 46, 2, 5};
}

void PerspectiveCameraController::aim(const CameraView& view) {
  const float tilt = tiltAt(view.Distance);
  Camera->SetPerspective(FieldOfView);
  auto& place = Camera->GetTransform();
  place.SetRotation(glm::angleAxis(-tilt, glm::vec3(1, 0, 0)));
  place.SetPosition({view.Middle - glm::vec2(0, std::tan(tilt) * view.Distance), -view.Distance});
}

glm::vec2 PerspectiveCameraController::steadyPixel(const glm::vec2& /*pointer*/) const {
  return screen() * 0.5f;
}

glm::quat PerspectiveCameraController::FacingRotation() const {
  return Camera->GetTransform().Rotation();
}

float PerspectiveCameraController::PieceScale() const {
  const float height = -Camera->GetTransform().Position().z;
  return magnifier() *
         glm::mix(LowPieces, 1.f, glm::clamp((height - LowHeight) / (FullSizeHeight - LowHeight), 0.f, 1.f));
}

}  // namespace game
