#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/graphics/View.h"
#include "engine/scene/Component.h"

namespace engine {

/// A line that begins at a point and goes on for ever.
struct Ray {
  glm::vec3 Origin;
  /// Of length 1.
  glm::vec3 Direction;
};

/// Looks from its node into the world: towards larger z where the node is not turned, with x to the right and y up.
class Camera : public Component, public View {
public:
  enum class Lens { Orthographic, Perspective };

  /// The enabled camera that was enabled last. Everything in the world is seen through it.
  static Camera* Main(Scene& scene);

  /// Sees so much of the world from the middle to the upper edge, however far it is.
  void SetOrthographic(float halfHeight);
  float HalfHeight() const { return halfHeight; }
  /// Sees that angle from the lower to the upper edge, in degrees.
  void SetPerspective(float degrees);

  glm::mat4 ToClip() const override;
  /// Pixels from the lower-left corner, and how far in front of the camera it is.
  glm::vec3 WorldToScreen(const glm::vec3& world) const;
  /// Everything that is seen at a pixel lies on it.
  Ray RayAt(const glm::vec2& pixel) const;

protected:
  void OnEnabled() override;
  void OnDisabled() override;

private:
  glm::mat4 toEye() const;
  glm::mat4 project() const;
  glm::vec2 screen() const;

  Lens lens = Lens::Orthographic;
  float halfHeight = 5;
  float fieldOfView = 60;
};

}  // namespace engine
