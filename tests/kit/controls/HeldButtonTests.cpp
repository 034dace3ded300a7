/*
 * Checks that a button held on the gamepad confirms a turn only after one unbroken hold. Each
 * simulated frame advances the scene and then reports the press to the input manager, which passes
 * it to the controller. The picture's fill shows the progress, and the click counter shows the
 * confirmation.
 */
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "kit/controls/input/GamepadSelectableController_core.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;

using HeldButtonTest = engine::CanvasTest;

TEST_F(HeldButtonTest, ATurnIsConfirmedByHoldingTheButtonLongEnough) {
  struct Controller : GamepadSelectableController_core {
    bool IsFocusedOnMap() const override { return false; }
    void onControllerButtonDown(ActionType, int) override {}
    void onNotCurrentControllerButtonDown(ActionType, int) override {}
    void onControllerButtonPressed(ActionType, int) override { processConfirmTurn(); }
    void onDirectionSelected(NavigationDirection) override {}
  };
  auto& node = add("Confirm", {0, 0}, {100, 20}).GetNode();
  auto& picture = node.Add<engine::PictureView>();
  auto& button = node.Add<engine::Button>();
  int confirmed = 0;
  const auto subscription = button.Clicked.Subscribe([&] { ++confirmed; });
  scene.AddRoot("Controller", [&](engine::Node& made) {
    made.Add<Controller>().Confirm = {.Button = button, .GamepadIcon = {}, .PressFillImage = picture};
  });
  const auto hold = [&](int frames) {
    for (int frame = 0; frame < frames; ++frame) {
      scene.RunFrame(0.02);
      PadlinkDozezInputManager::Instance().OnButtonPressed(ActionType::Next, 1);
    }
  };
  // No release is reported: frames that pass without a press are what resets the progress.
  const auto letGo = [&] {
    for (int frame = 0; frame < 5; ++frame) scene.RunFrame(0.02);
  };
  // 25 frames of 0.02 seconds fill half the picture, so 40 (0.8 seconds) are too few and 52 (1.04
  // seconds) are enough.
  hold(25);
  EXPECT_NEAR(picture.FillAmount(), 0.5f, 0.01f);
  letGo();
  EXPECT_EQ(picture.FillAmount(), 0);
  hold(40);
  letGo();
  EXPECT_EQ(confirmed, 0) << "both together are long enough, but not one of them";
  hold(52);
  letGo();
  EXPECT_EQ(confirmed, 1);
}
