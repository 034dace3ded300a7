#pragma once

#include <SDL_touch.h>

#include <deque>
#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "engine/events/Event.h"
#include "engine/input/Buttons.h"
#include "engine/input/Gamepad.h"
#include "engine/input/InputEvent.h"

union SDL_Event;

namespace engine {

class Clock;
class Scene;

/// The state of keyboard, mouse, touch screen and gamepads: scene.Service<Input>(). The window passes SDL's events to
/// Take; tests use Play. Events take effect at the beginning of the next frame, and the state doesn't change until the
/// end of that frame. A frame takes one press of a button, key or finger: what the next press hits may change by it.
class Input {
public:
  explicit Input(Scene& scene);
  ~Input();
  Input(const Input&) = delete;
  Input& operator=(const Input&) = delete;

  void Take(const SDL_Event& event);
  void Play(InputEvent event);

  /// The events of this frame, in their order.
  const std::vector<InputEvent>& Events() const { return events; }
  /// The number of presses since the start of the program, with that of this frame.
  int PressCount() const { return pressCount; }
  /// Whether the last press came so soon after the frame with this real time that it is the second one of a double
  /// press.
  bool IsDoublePress(double frame) const { return pressTime - frame < 0.3; }

  /// The keyboard, by SDL_Scancode.
  const Buttons<SDL_NUM_SCANCODES>& Keys() const { return keys; }
  bool IsScreenKeyboardShown() const { return showsKeyboard; }
  /// The state of the mouse. The first finger on the screen counts as its left button.
  bool IsHeld(MouseButton button) const { return mouse.IsHeld(static_cast<size_t>(button)); }
  bool WentDown(MouseButton button) const { return mouse.WentDown(static_cast<size_t>(button)); }
  bool WentUp(MouseButton button) const { return mouse.WentUp(static_cast<size_t>(button)); }
  glm::vec2 MousePosition() const { return mousePosition; }
  /// Whether the last press came from a finger and not from the mouse.
  bool UsesFingers() const { return usesFingers; }

  /// The connected gamepads, in the order of their connection.
  const std::vector<Gamepad>& Gamepads() const { return gamepads; }
  /// Starts to look for gamepads. Those that are plugged in already appear within the next frames.
  void FindGamepads();
  /// Makes a gamepad vibrate. `slow` and `fast` are the strengths of its two motors, from 0 to 1.
  void Vibrate(int gamepad, float slow, float fast, double seconds);
  Event<void(int gamepad)> GamepadConnected;
  Event<void(int gamepad)> GamepadDisconnected;

  /// Shows or hides the mouse cursor. While it is hidden, the mouse can't leave the window.
  void ShowCursor(bool visible);
  bool IsCursorShown() const { return showsCursor; }

private:
  void takeFinger(const SDL_Event& event);
  void beginFrame();
  bool wentUp(const InputEvent& press);
  void watchScreenKeyboard();
  void apply(const PointerEvent& event);
  void apply(const KeyEvent& event);
  void apply(const TextEvent&) {}
  void apply(const ScreenKeyboardEvent& event) { showsKeyboard = event.Shown; }
  void apply(const GamepadConnectionEvent& event);
  void apply(const GamepadButtonEvent& event);
  void apply(const GamepadAxisEvent& event);
  Gamepad* find(int gamepad);

  const Clock& clock;
  Subscription subscription;
  struct Arrival {
    InputEvent Event;
    double Time;
  };
  std::deque<Arrival> pending;
  std::vector<InputEvent> events;
  int pressCount = 0;
  double pressTime = 0;
  Buttons<SDL_NUM_SCANCODES> keys;
  bool showsKeyboard = false;
  /// Whether the screen keyboard was shown at the last poll. SDL has no event for it, so Input raises one itself when
  /// the next poll differs.
  bool wasKeyboardShown = false;
  Buttons<3> mouse;
  glm::vec2 mousePosition{0};
  bool usesFingers = false;
  std::vector<Gamepad> gamepads;
  /// The fingers on the screen. The index is the number of the pointer in events.
  std::vector<std::optional<SDL_FingerID>> fingers;
  bool findsGamepads = false;
  bool showsCursor = true;
};

}  // namespace engine
