#include <gmock/gmock.h>

#include "engine/scene/Scene.h"

using namespace engine;

namespace {

std::string calls;

struct Witness : Component {
  std::string Tag = "?";
  std::function<void()> InCreated = [] {};

  void OnCreated() override { note("created"), InCreated(); }
  void OnEnabled() override { note("enabled"); }
  void OnStarted() override { note("started"); }
  void OnUpdate() override { note("update"); }
  void OnLateUpdate() override { note("late"); }
  void OnDisabled() override { note("disabled"); }
  void OnDestroyed() override { note("destroyed"); }
  void note(const char* what) { calls += Tag + " " + what + ", "; }
};

struct ComponentLife : testing::Test {
  ComponentLife() { calls.clear(); }
  static std::string takeCalls() { return std::exchange(calls, ""); }
  Scene scene;
};

}  // namespace

TEST_F(ComponentLife, FollowsTheNode) {
  Ref<Witness> inner;
  Node& outer = scene.AddRoot("outer", [&](Node& node) {
    node.Add<Witness>().Tag = "A";
    inner = node.AddChild("inner").Add<Witness>();
    inner->Tag = "B";
    EXPECT_EQ(takeCalls(), "");
  });
  EXPECT_EQ(takeCalls(), "A created, A enabled, B created, B enabled, ");
  scene.RunFrame(0.1);
  EXPECT_EQ(takeCalls(), "A started, B started, A update, B update, A late, B late, ");
  outer.SetActive(false);
  EXPECT_EQ(takeCalls(), "A disabled, B disabled, ");
  EXPECT_TRUE(inner->GetNode().IsSwitchedOn());
  EXPECT_FALSE(inner->GetNode().IsActive());
  outer.SetActive(true);
  EXPECT_EQ(takeCalls(), "A enabled, B enabled, ");
  outer.Destroy();
  EXPECT_TRUE(inner);
  scene.RunFrame(0.1);
  EXPECT_FALSE(inner);
  EXPECT_EQ(takeCalls(), "A update, B update, A late, B late, A disabled, B disabled, A destroyed, B destroyed, ");
}
