/*
 * Checks how a camera maps points of the world to pixels and back, on a screen of 1600 by 900 and
 * with the camera at (3, 2, -10).
 */
#include <gmock/gmock.h>

#include <glm/geometric.hpp>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Screen.h"
#include "engine/scene/Scene.h"

namespace engine {
namespace {

class CameraTests : public testing::Test {
protected:
  CameraTests() {
    scene.Service<Screen>().SetSize({1600, 900});
    camera.GetTransform().SetPosition({3, 2, -10});
  }

  Scene scene;
  Camera& camera = scene.AddRoot("Camera").Add<Camera>();
};

TEST_F(CameraTests, LooksTowardsLargerZ) {
  camera.SetOrthographic(4.5f);
  EXPECT_LT(glm::distance(camera.WorldToScreen({3, 2, 0}), {800, 450, 10}), 0.01f);
  // Half the height, 450 pixels, shows 4.5 units, so a unit is 100 pixels: 1 to the side and 2 up
  // give 800 + 100 and 450 + 200.
  EXPECT_LT(glm::distance(camera.WorldToScreen({4, 4, 5}), {900, 650, 15}), 0.01f);
  camera.SetPerspective(90);
  // At 90 degrees and a distance of 10, half the height shows 10 units, so a unit is 45 pixels.
  EXPECT_LT(glm::distance(camera.WorldToScreen({4, 4, 0}), {845, 540, 10}), 0.01f);
}

TEST_F(CameraTests, FindsTheWorldBehindAPixel) {
  camera.GetTransform().SetRotation(glm::quat(glm::vec3(-0.6f, 0.2f, 0.1f)));
  for (const bool isPerspective : {false, true}) {
    if (isPerspective) {
      camera.SetPerspective(50);
    } else {
      camera.SetOrthographic(7);
    }
    const glm::vec3 world(1, 5, 4);
    const glm::vec3 seen = camera.WorldToScreen(world);
    const Ray ray = camera.RayAt(seen);
    // The cross product vanishes when the point lies on the line of the ray.
    EXPECT_LT(glm::length(glm::cross(world - ray.Origin, ray.Direction)), 0.001f);
    const glm::vec4 clip = camera.ToClip() * glm::vec4(world, 1);
    EXPECT_NEAR((clip.x / clip.w + 1) * 800, seen.x, 0.01f);
  }
}

}  // namespace
}  // namespace engine
