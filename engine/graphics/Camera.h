#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/graphics/View.h"
#include "engine/scene/Component.h"

namespace engine {

/// A half-line from a point.
struct Ray {
  glm::vec3 Origin;
  /// The direction of the ray, as a vector of length 1.
  glm::vec3 Direction;
};

/// A camera that looks from its node into the world: towards larger z where the node is not turned, with x to the right
/// and y up.
class Camera : public Component, public View {
public:
  enum class Lens { Orthographic, Perspective };

  /// The camera through which the world is drawn: the enabled camera that was enabled last.
  static Camera* Main(Scene& scene);

  /// Makes the camera orthographic. `halfHeight` is the distance in the world from the middle of the screen to its
  /// upper edge.
  void SetOrthographic(float halfHeight);
  float HalfHeight() const { return halfHeight; }
  /// Makes the camera perspective. `degrees` is the vertical field of view.
  void SetPerspective(float degrees);

  glm::mat4 ToClip() const override;
  /// Where a point of the world is on the screen: x and y in pixels from the lower-left corner. z is the distance of
  /// the point in front of the camera, in units of the world.
  glm::vec3 WorldToScreen(const glm::vec3& world) const;
  /// The ray that leads from the camera through a pixel.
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
