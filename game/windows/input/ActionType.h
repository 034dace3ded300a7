#pragma once

#include <cstdint>

namespace game {

/// The actions of keys and gamepad buttons. The names of the members must not be changed, because saved keyboard maps
/// contain them.
enum class ActionType : int32_t {
  INVALID,
  NavigationLeft,
  NavigationRight,
  NavigationUp,
  NavigationDown,
  Confirm,
  Back,
  CloseWindow,
  Achievements,
  Info,
  Help,
  Settings,
  AdditionalNavigationRight,
  AdditionalNavigationLeft,
  SwitchFocus,
  Next,
  PauseMenu,
  Delete,
  LeftStickHorizontal,
  LeftStickVertical,
  RightStickHorizontal,
  RightStickVertical,
  NextTab,
  PrevTab,
  LeftTrigger,
  RightTrigger,
  SpecialAction01,
  SpecialAction02,
  StartGame,
  Hold,
  RightStickPressed,
  LeftStickPressed,
  RightStickLeft,
  RightStickRight,
};

enum class NavigationDirection : int32_t { INVALID, UP, DOWN, LEFT, RIGHT };

/// The input device that the user used last. CONTROLLER is a gamepad.
enum class ControllType : int32_t { CONTROLLER, MOUSE_OR_TOUCH, KEYBOARD };  // Misspelt: ControlType.

}  // namespace game
