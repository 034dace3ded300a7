#include <gmock/gmock.h>

#include "engine/input/Input.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

struct InputTest : testing::Test {
  template <typename... Events>
  void Frame(Events... events) {
    (input.Play(events), ...);
    scene.RunFrame(0.02);
  }

  Scene scene;
  Input& input = scene.Service<Input>();
};

}  // namespace

TEST_F(InputTest, AKeyThatIsTappedWithinAFrameIsNotLost) {
  input.Play(KeyEvent{SDL_SCANCODE_SPACE, true});
  EXPECT_FALSE(input.Keys().IsHeld(SDL_SCANCODE_SPACE)) << "the frame has not begun";
  Frame(KeyEvent{SDL_SCANCODE_SPACE, false});
  EXPECT_TRUE(input.Keys().WentDown(SDL_SCANCODE_SPACE) && input.Keys().WentUp(SDL_SCANCODE_SPACE));
  EXPECT_FALSE(input.Keys().IsHeld(SDL_SCANCODE_SPACE));
  EXPECT_EQ(input.Events().size(), 2u);
  Frame();
  EXPECT_FALSE(input.Keys().DidAnyGoDown() || input.Keys().DidAnyGoUp());
  EXPECT_TRUE(input.Events().empty());
}

TEST_F(InputTest, TwoTapsOfAKeyWithinASlowFrameAreTwoPresses) {
  for (const bool down : {true, false, true}) input.Play(KeyEvent{SDL_SCANCODE_ESCAPE, down});
  Frame(KeyEvent{SDL_SCANCODE_ESCAPE, false});
  for (const int press : {1, 2}) {
    EXPECT_EQ(input.PressCount(), press);
    EXPECT_TRUE(input.Keys().WentDown(SDL_SCANCODE_ESCAPE) && input.Keys().WentUp(SDL_SCANCODE_ESCAPE));
    Frame();
  }
  EXPECT_FALSE(input.Keys().DidAnyGoDown());
}

TEST_F(InputTest, TheFirstFingerCountsAsTheMouse) {
  using enum PointerEvent::Kind;
  Frame(PointerEvent{.What = Down, .Position = {30, 40}, .Pointer = 0},
        PointerEvent{.What = Down, .Position = {500, 600}, .Pointer = 1});
  EXPECT_TRUE(input.WentDown(MouseButton::Left));
  EXPECT_EQ(input.MousePosition(), glm::vec2(30, 40));
  Frame(PointerEvent{.What = Up, .Position = {500, 600}, .Pointer = 1});
  EXPECT_TRUE(input.IsHeld(MouseButton::Left));
  EXPECT_TRUE(input.UsesFingers());
  Frame(PointerEvent{.What = Down});
  EXPECT_FALSE(input.UsesFingers());
}
