/*
 * Checks that value changes made inside an animation body become motions, while changes outside it
 * apply at once. Panel routes its setters through Change with a name, a reader and a writer, and
 * the tests then run the scene by whole seconds and compare the values.
 */
#include <gmock/gmock.h>

#include "engine/motion/Animate.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

/// A component whose values take part in animations.
struct Panel : Component {
  float Alpha = 0;
  float Width = 100;

  void SetAlpha(float value) {
    Change<float>({*this, "alpha", [this] { return Alpha; }, write(Alpha)}, value);
  }
  void SetWidth(float value) {
    Change<float>({*this, "width", [this] { return Width; }, write(Width)}, value);
  }

private:
  static std::function<void(const float&)> write(float& field) {
    // Holds a reference to the member, so the component must outlive the returned function.
    return [&field](const float& value) { field = value; };
  }
};

struct AnimateTest : testing::Test {
  Scene scene;
  Panel& panel = scene.AddRoot("panel").Add<Panel>();
  const Pace pace{.Duration = 2, .Curve = Ease::Linear};
};

}  // namespace

TEST_F(AnimateTest, MovesWhatTheBodyChanges) {
  int completed = 0;
  panel.SetAlpha(0.5f);
  Animate(
      panel,
      [&] {
        panel.SetAlpha(0);
        panel.SetAlpha(1);
        // The body only sets targets, of which the last one counts. The value itself waits for the
        // next frames.
        EXPECT_EQ(panel.Alpha, 0.5f);
      },
      pace)
      .SetCompletion([&] { ++completed; });
  panel.SetWidth(50);
  EXPECT_EQ(panel.Width, 50);
  scene.RunFrame(1);
  EXPECT_EQ(panel.Alpha, 0.75f);
  EXPECT_TRUE(HasMotions(panel));
  scene.RunFrame(1);
  EXPECT_EQ(panel.Alpha, 1);
  EXPECT_EQ(completed, 1);
  EXPECT_FALSE(HasMotions(panel));
}

TEST_F(AnimateTest, InnerAnimationsBeginWithTheOuterOne) {
  Animate(panel,
          [&] {
            panel.SetAlpha(1);
            Animate(panel, [&] { panel.SetWidth(0); }, {.Duration = 1, .Delay = 1, .Curve = Ease::Linear});
          },
          {.Duration = 2, .Delay = 1, .Curve = Ease::Linear});
  // The outer delay of 1 and the inner one add up, so the width begins to move at 2 seconds and
  // arrives at 3.
  const std::pair<float, float> expected[] = {{0, 100}, {0.5, 100}, {1, 0}};
  for (const auto& [alpha, width] : expected) {
    scene.RunFrame(1);
    EXPECT_EQ(panel.Alpha, alpha);
    EXPECT_EQ(panel.Width, width);
  }
}

TEST_F(AnimateTest, CompletesAlsoWithoutChangesButNotWhenReplaced) {
  std::string calls;
  // The name is copied because the returned function outlives this call.
  const auto call = [&](std::string name) { return [&calls, name] { calls += name; }; };
  Animate(
      panel, [] {}, pace)
      .SetCompletion(call("empty "));
  Animate(
      panel, [&] { panel.SetAlpha(1); }, pace)
      .SetCompletion(call("never "));
  scene.RunFrame(1);
  // A direct change ends the running motion, so its completion is never called.
  panel.SetAlpha(0);
  scene.RunFrame(1);
  EXPECT_EQ(panel.Alpha, 0);
  EXPECT_EQ(calls, "empty ");

  Motion last = Animate(
      panel, [&] { panel.SetAlpha(1); }, pace);
  last.SetCompletion(call("finished "));
  last.Complete();
  EXPECT_EQ(panel.Alpha, 1);
  EXPECT_EQ(calls, "empty finished ");
}
