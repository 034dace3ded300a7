#include "game/windows/input/DefaultBindings.h"

#include "engine/input/Actions.h"
#include "game/foundation/EnumNames.h"
#include "game/windows/input/ActionType.h"

namespace game {

namespace {

using enum ActionType;

struct Key {
  ActionType Action;
  SDL_Scancode Source;
  float Value = 1;
};
struct PadButton {
  ActionType Action;
  SDL_GameControllerButton Source;
};
struct PadAxis {
  ActionType Action;
  SDL_GameControllerAxis Source;
};
struct PadSide {
  ActionType Action;
  engine::AxisSide Source;
};

/// The default keys. Confirm and Back have only one key each, since the user can choose another key for each of them.
constexpr Key Keys[] = {
    {Confirm, SDL_SCANCODE_RETURN},
    {Back, SDL_SCANCODE_ESCAPE},
    {Next, SDL_SCANCODE_SPACE},
    {StartGame, SDL_SCANCODE_SPACE},
    {Hold, SDL_SCANCODE_SPACE},
    {Delete, SDL_SCANCODE_DELETE},
    {SwitchFocus, SDL_SCANCODE_TAB},
    {Help, SDL_SCANCODE_F1},
    {Info, SDL_SCANCODE_F2},
    {Achievements, SDL_SCANCODE_F3},
    {Settings, SDL_SCANCODE_F10},
    {PauseMenu, SDL_SCANCODE_F10},
    {NextTab, SDL_SCANCODE_PAGEDOWN},
    {PrevTab, SDL_SCANCODE_PAGEUP},
    {AdditionalNavigationRight, SDL_SCANCODE_PAGEDOWN},
    {AdditionalNavigationLeft, SDL_SCANCODE_PAGEUP},
    {SpecialAction01, SDL_SCANCODE_R},
    {SpecialAction02, SDL_SCANCODE_F},
    {LeftStickHorizontal, SDL_SCANCODE_LEFT, -1},
    {LeftStickHorizontal, SDL_SCANCODE_RIGHT},
    {LeftStickVertical, SDL_SCANCODE_DOWN, -1},
    {LeftStickVertical, SDL_SCANCODE_UP},
    {RightStickHorizontal, SDL_SCANCODE_A, -1},
    {RightStickHorizontal, SDL_SCANCODE_D},
    {RightStickVertical, SDL_SCANCODE_S, -1},
    {RightStickVertical, SDL_SCANCODE_W},
    {RightStickLeft, SDL_SCANCODE_A},
    {RightStickRight, SDL_SCANCODE_D},
    {LeftTrigger, SDL_SCANCODE_MINUS},
    {RightTrigger, SDL_SCANCODE_EQUALS},
};

constexpr PadButton PadButtons[] = {
    {NavigationLeft, SDL_CONTROLLER_BUTTON_DPAD_LEFT},
    {NavigationRight, SDL_CONTROLLER_BUTTON_DPAD_RIGHT},
    {NavigationUp, SDL_CONTROLLER_BUTTON_DPAD_UP},
    {NavigationDown, SDL_CONTROLLER_BUTTON_DPAD_DOWN},
    {Confirm, SDL_CONTROLLER_BUTTON_A},
    {Back, SDL_CONTROLLER_BUTTON_B},
    {CloseWindow, SDL_CONTROLLER_BUTTON_B},
    {Next, SDL_CONTROLLER_BUTTON_X},
    {SpecialAction01, SDL_CONTROLLER_BUTTON_X},
    {StartGame, SDL_CONTROLLER_BUTTON_X},
    {Hold, SDL_CONTROLLER_BUTTON_X},
    {Delete, SDL_CONTROLLER_BUTTON_Y},
    {SpecialAction02, SDL_CONTROLLER_BUTTON_Y},
    {Help, SDL_CONTROLLER_BUTTON_BACK},
    {Settings, SDL_CONTROLLER_BUTTON_START},
    {PauseMenu, SDL_CONTROLLER_BUTTON_START},
    {NextTab, SDL_CONTROLLER_BUTTON_RIGHTSHOULDER},
    {PrevTab, SDL_CONTROLLER_BUTTON_LEFTSHOULDER},
    {AdditionalNavigationRight, SDL_CONTROLLER_BUTTON_RIGHTSHOULDER},
    {AdditionalNavigationLeft, SDL_CONTROLLER_BUTTON_LEFTSHOULDER},
    {RightStickPressed, SDL_CONTROLLER_BUTTON_RIGHTSTICK},
    {LeftStickPressed, SDL_CONTROLLER_BUTTON_LEFTSTICK},
};

constexpr PadAxis PadAxes[] = {
    {LeftStickHorizontal, SDL_CONTROLLER_AXIS_LEFTX},   {LeftStickVertical, SDL_CONTROLLER_AXIS_LEFTY},
    {RightStickHorizontal, SDL_CONTROLLER_AXIS_RIGHTX}, {RightStickVertical, SDL_CONTROLLER_AXIS_RIGHTY},
    {LeftTrigger, SDL_CONTROLLER_AXIS_TRIGGERLEFT},     {RightTrigger, SDL_CONTROLLER_AXIS_TRIGGERRIGHT},
};

constexpr PadSide PadSides[] = {
    {RightStickLeft, {SDL_CONTROLLER_AXIS_RIGHTX, -1}},
    {RightStickRight, {SDL_CONTROLLER_AXIS_RIGHTX, 1}},
};

}  // namespace

std::vector<engine::Binding> DefaultBindings() {
  std::vector<engine::Binding> bindings;
  const auto add = [&](ActionType action, auto source, float value = 1) {
    bindings.push_back({std::string(NameOf(action)), source, value});
  };
  for (const auto& [action, source, value] : Keys) add(action, source, value);
  for (const auto& [action, source] : PadButtons) add(action, source);
  for (const auto& [action, source] : PadAxes) add(action, source);
  for (const auto& [action, source] : PadSides) add(action, source);
  return bindings;
}

}  // namespace game
