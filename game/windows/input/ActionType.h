#pragma once

#include <cstdint>

namespace game {

/// What the user can do with a key or a gamepad's button. Users' keyboard maps hold the names.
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

/// What the user holds in his hands now.
enum class ControllType : int32_t { CONTROLLER, MOUSE_OR_TOUCH, KEYBOARD };

}  // namespace game
