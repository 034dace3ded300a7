#include "engine/graphics/Camera.h"

#include <algorithm>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>
#include <glm/trigonometric.hpp>
#include <vector>

#include "engine/graphics/Screen.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

/// The near and far clipping planes, in units of the world.
constexpr float Nearest = 0.1f;
constexpr float Farthest = 1000;

/// The enabled cameras of a scene, the newest last.
struct Cameras {
  std::vector<Camera*> Enabled;
};

}  // namespace

Camera* Camera::Main(Scene& scene) {
  const auto& enabled = scene.Service<Cameras>().Enabled;
  return enabled.empty() ? nullptr : enabled.back();
}

void Camera::OnEnabled() {
  GetScene().Service<Cameras>().Enabled.push_back(this);
}

void Camera::OnDisabled() {
  std::erase(GetScene().Service<Cameras>().Enabled, this);
}

void Camera::SetOrthographic(float height) {
  lens = Lens::Orthographic;
  halfHeight = height;
  GetScene().MarkChanged();
}

void Camera::SetPerspective(float degrees) {
  lens = Lens::Perspective;
  fieldOfView = degrees;
  GetScene().MarkChanged();
}

glm::vec2 Camera::screen() const {
  return GetScene().Service<Screen>().Size();
}

glm::mat4 Camera::toEye() const {
  const Transform& place = GetTransform();
  glm::mat4 toWorld = glm::mat4_cast(place.Rotation());
  toWorld[3] = glm::vec4(place.Position(), 1);
  return glm::inverse(toWorld);
}

glm::mat4 Camera::project() const {
  const float aspect = screen().x / std::max(screen().y, 1.0f);
  if (lens == Lens::Perspective) return glm::perspectiveLH(glm::radians(fieldOfView), aspect, Nearest, Farthest);
  const float halfWidth = halfHeight * aspect;
  return glm::orthoLH(-halfWidth, halfWidth, -halfHeight, halfHeight, Nearest, Farthest);
}

glm::mat4 Camera::ToClip() const {
  return project() * toEye();
}

glm::vec3 Camera::WorldToScreen(const glm::vec3& world) const {
  const glm::vec4 eye = toEye() * glm::vec4(world, 1);
  const glm::vec4 clip = project() * eye;
  return {(glm::vec2(clip) / clip.w + 1.0f) * 0.5f * screen(), eye.z};
}

Ray Camera::RayAt(const glm::vec2& pixel) const {
  const glm::vec2 clip = pixel / screen() * 2.0f - 1.0f;
  const glm::mat4 projection = project();
  // The point of the pixel's ray at depth 1, in the camera's coordinates.
  const glm::vec2 aside = clip / glm::vec2(projection[0][0], projection[1][1]);
  const bool isPerspective = lens == Lens::Perspective;
  const glm::vec3 origin = isPerspective ? glm::vec3(0) : glm::vec3(aside, 0);
  const glm::vec3 direction = isPerspective ? glm::vec3(aside, 1) : glm::vec3(0, 0, 1);
  const Transform& place = GetTransform();
  return {place.Position() + place.Rotation() * origin, glm::normalize(place.Rotation() * direction)};
}

}  // namespace engine
