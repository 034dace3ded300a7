#include <gmock/gmock.h>

#include "engine/motion/Animate.h"
#include "engine/motion/Places.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

struct MotionTest : testing::Test {
  Scene scene;
  Node& node = scene.AddRoot("node");
  float x() const { return node.GetTransform().LocalPosition().x; }
};

}  // namespace

TEST_F(MotionTest, MovesAPropertyOverTime) {
  int completed = 0;
  Move(LocalPosition(node), glm::vec3(10, 0, 0), {.Duration = 2, .Delay = 1, .Curve = Ease::Linear}).SetCompletion([&] {
    ++completed;
  });
  for (const float expected : {0.f, 5.f}) {
    scene.RunFrame(1);
    EXPECT_FLOAT_EQ(x(), expected);
  }
  EXPECT_EQ(completed, 0);
  scene.RunFrame(1);
  EXPECT_FLOAT_EQ(x(), 10);
  EXPECT_EQ(completed, 1);
}
