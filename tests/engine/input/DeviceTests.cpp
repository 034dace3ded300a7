#include <SDL.h>
#include <gmock/gmock.h>

#include "engine/input/Input.h"
#include "engine/scene/Scene.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

/// Checks input that SDL reports, with a window that needs no screen and virtual gamepads.
struct DeviceTest : testing::Test {
  void SetUp() override {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
    // Ignores real gamepads of this machine.
    SDL_SetHint(SDL_HINT_GAMECONTROLLER_IGNORE_DEVICES_EXCEPT, "0x0000/0x0000");
    SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");
    ASSERT_EQ(SDL_Init(SDL_INIT_VIDEO), 0) << SDL_GetError();
    window = SDL_CreateWindow("", 0, 0, 400, 300, 0);
    scene.emplace();
    input = &scene->Service<Input>();
  }
  void TearDown() override {
    scene.reset();
    SDL_DestroyWindow(window);
    SDL_Quit();
  }
  void Frame() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) input->Take(event);
    scene->RunFrame(0.02);
  }
  void Touch(Uint32 type, SDL_FingerID finger, float x, float y) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = finger;
    event.tfinger.x = x;
    event.tfinger.y = y;
    event.tfinger.windowID = SDL_GetWindowID(window);
    input->Take(event);
  }
  std::vector<PointerEvent> Pointers() const {
    std::vector<PointerEvent> pointers;
    for (const auto& event : input->Events()) {
      if (const auto pointer = std::get_if<PointerEvent>(&event)) pointers.push_back(*pointer);
    }
    return pointers;
  }

  SDL_Window* window = nullptr;
  std::optional<Scene> scene;
  Input* input = nullptr;
};

struct Motors {
  int Slow = 0;
  int Fast = 0;
};

}  // namespace

TEST_F(DeviceTest, MousePositionsCountFromTheLowerLeftCorner) {
  Frame();
  SDL_Event event{};
  event.type = SDL_MOUSEBUTTONDOWN;
  event.button.button = SDL_BUTTON_RIGHT;
  event.button.windowID = SDL_GetWindowID(window);
  event.button.x = 10;
  event.button.y = 299;
  input->Take(event);
  Frame();
  EXPECT_TRUE(input->WentDown(MouseButton::Right));
  EXPECT_EQ(input->MousePosition(), glm::vec2(10.5f, 0.5f));
}

TEST_F(DeviceTest, FingersKeepTheirNumbersWhileTheyTouch) {
  Frame();
  Touch(SDL_FINGERDOWN, 900, 0.5f, 0.25f);
  Touch(SDL_FINGERDOWN, 901, 0, 0);
  Touch(SDL_FINGERUP, 900, 0.5f, 0.25f);
  Touch(SDL_FINGERMOTION, 901, 0, 1);
  Touch(SDL_FINGERDOWN, 902, 0, 0);
  std::vector<PointerEvent> events;
  for (int press = 0; press < 3; ++press) {
    Frame();
    std::ranges::copy(Pointers(), std::back_inserter(events));
  }
  std::vector<int> numbers;
  for (const auto& event : events) numbers.push_back(event.Pointer);
  EXPECT_THAT(numbers, ElementsAre(0, 1, 0, 1, 0));
  EXPECT_EQ(events[0].Position, glm::vec2(200, 225));
  EXPECT_EQ(events[3].Position, glm::vec2(0, 0));
}

TEST_F(DeviceTest, GamepadsComeAndGo) {
  Motors motors;
  SDL_VirtualJoystickDesc description{};
  description.version = SDL_VIRTUAL_JOYSTICK_DESC_VERSION;
  description.type = SDL_JOYSTICK_TYPE_GAMECONTROLLER;
  description.naxes = SDL_CONTROLLER_AXIS_MAX;
  description.nbuttons = SDL_CONTROLLER_BUTTON_MAX;
  description.name = "Test pad";
  description.userdata = &motors;
  description.Rumble = [](void* target, Uint16 slow, Uint16 fast) {
    *static_cast<Motors*>(target) = {slow, fast};
    return 0;
  };

  std::vector<int> connected;
  std::vector<int> disconnected;
  const auto comes = input->GamepadConnected.Subscribe([&](int gamepad) { connected.push_back(gamepad); });
  const auto goes = input->GamepadDisconnected.Subscribe([&](int gamepad) { disconnected.push_back(gamepad); });
  input->FindGamepads();
  const auto device = SDL_JoystickAttachVirtualEx(&description);
  ASSERT_GE(device, 0) << SDL_GetError();
  Frame();
  ASSERT_THAT(input->Gamepads(), SizeIs(1));
  const auto id = input->Gamepads()[0].Id;
  EXPECT_THAT(connected, ElementsAre(id));

  const auto joystick = SDL_JoystickFromInstanceID(id);
  SDL_JoystickSetVirtualButton(joystick, SDL_CONTROLLER_BUTTON_A, 1);
  SDL_JoystickSetVirtualAxis(joystick, SDL_CONTROLLER_AXIS_LEFTY, -32768);
  SDL_JoystickSetVirtualAxis(joystick, SDL_CONTROLLER_AXIS_RIGHTX, 3000);
  SDL_JoystickSetVirtualAxis(joystick, SDL_CONTROLLER_AXIS_TRIGGERRIGHT, 32767);
  Frame();
  const auto& gamepad = input->Gamepads()[0];
  EXPECT_TRUE(gamepad.Buttons.WentDown(SDL_CONTROLLER_BUTTON_A));
  EXPECT_EQ(gamepad.LeftStick(), glm::vec2(0, 1)) << "up is positive";
  EXPECT_EQ(gamepad.RightStick(), glm::vec2(0)) << "a stick that trembles is at rest";
  EXPECT_EQ(gamepad.Axis(SDL_CONTROLLER_AXIS_TRIGGERRIGHT), 1);

  input->Vibrate(id, 1.5f, 0.5f, 2);
  EXPECT_EQ(motors.Slow, 0xffff);
  EXPECT_EQ(motors.Fast, 0x7fff);

  SDL_JoystickDetachVirtual(device);
  Frame();
  EXPECT_THAT(disconnected, ElementsAre(id));
  EXPECT_THAT(input->Gamepads(), IsEmpty());
}
