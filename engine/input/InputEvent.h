#pragma once

#include <SDL_gamecontroller.h>
#include <SDL_keycode.h>

#include <glm/vec2.hpp>
#include <string>
#include <variant>

namespace engine {

enum class MouseButton { Left, Right, Middle };

/// The mouse, or a finger on the screen. Positions are pixels from the lower left corner of the window.
struct PointerEvent {
  enum class Kind { Move, Down, Up, Scroll };
  static constexpr int Mouse = -1;

  Kind What = Kind::Move;
  glm::vec2 Position{0};
  MouseButton Button = MouseButton::Left;
  /// How far the wheel was turned, in lines to the right and up.
  glm::vec2 Scroll{0};
  /// The pointer that the event is about: Mouse, or the number of the finger, from 0.
  int Pointer = Mouse;
};

struct KeyEvent {
  /// The physical key, independent of the keyboard layout.
  SDL_Scancode Key = SDL_SCANCODE_UNKNOWN;
  bool Down = true;
  /// The symbol of the key in the user's keyboard layout.
  SDL_Keycode Symbol = SDLK_UNKNOWN;
  /// The modifier keys that are held, as flags of SDL_Keymod.
  int Modifiers = 0;
  /// Whether the event is an automatic repetition, because the key is still held.
  bool Repeated = false;
};

struct TextEvent {
  std::string Text;
  /// Whether an input method is still composing the text. Caret is its position there, in letters.
  bool Composing = false;
  int Caret = 0;
};

/// The keyboard on the screen of a phone or tablet has appeared or disappeared.
struct ScreenKeyboardEvent {
  bool Shown = true;
};

struct GamepadConnectionEvent {
  int Gamepad = 0;
  bool Connected = true;
};

struct GamepadButtonEvent {
  int Gamepad = 0;
  SDL_GameControllerButton Button = SDL_CONTROLLER_BUTTON_INVALID;
  bool Down = true;
};

/// A stick's axis from -1 to 1, to the right and up, or a trigger from 0 to 1.
struct GamepadAxisEvent {
  int Gamepad = 0;
  SDL_GameControllerAxis Axis = SDL_CONTROLLER_AXIS_INVALID;
  float Value = 0;
};

using InputEvent = std::variant<PointerEvent, KeyEvent, TextEvent, ScreenKeyboardEvent, GamepadConnectionEvent,
                                GamepadButtonEvent, GamepadAxisEvent>;

}  // namespace engine
