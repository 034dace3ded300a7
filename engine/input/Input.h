#pragma once

#include <SDL_touch.h>

#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "engine/events/Event.h"
#include "engine/input/Buttons.h"
#include "engine/input/Gamepad.h"
#include "engine/input/InputEvent.h"

union SDL_Event;

namespace engine {

class Scene;

/// What the user does with keyboard, mouse, touch and gamepads: scene.Service<Input>().
///
/// The window empties SDL's queue and hands every event to Take; tests hand theirs to Play. The next frame begins with
/// all of them, and until its end everybody reads the same.
class Input {
public:
  explicit Input(Scene& scene);
  ~Input();
  Input(const Input&) = delete;
  Input& operator=(const Input&) = delete;

  void Take(const SDL_Event& event);
  void Play(InputEvent event);

  /// What came with this frame, in its order.
  const std::vector<InputEvent>& Events() const { return events; }

  /// By SDL_Scancode.
  const Buttons<SDL_NUM_SCANCODES>& Keys() const { return keys; }
  bool IsScreenKeyboardShown() const { return showsKeyboard; }
  /// By MouseButton. The first finger on the screen counts as the mouse with its left button held.
  bool IsHeld(MouseButton button) const { return mouse.IsHeld(static_cast<size_t>(button)); }
  bool WentDown(MouseButton button) const { return mouse.WentDown(static_cast<size_t>(button)); }
  bool WentUp(MouseButton button) const { return mouse.WentUp(static_cast<size_t>(button)); }
  glm::vec2 MousePosition() const { return mousePosition; }
  /// Whether a finger pressed something last, and not the mouse.
  bool UsesFingers() const { return usesFingers; }

  /// In the order in which they were connected.
  const std::vector<Gamepad>& Gamepads() const { return gamepads; }
  /// Looks for gamepads from now on. Those that are there already are connected in the next frames.
  void FindGamepads();
  /// Runs the two motors, slow and fast, at levels from 0 to 1.
  void Vibrate(int gamepad, float slow, float fast, double seconds);
  Event<void(int gamepad)> GamepadConnected;
  Event<void(int gamepad)> GamepadDisconnected;

  /// A hidden cursor stays where it is until it is shown again.
  void ShowCursor(bool visible);
  bool IsCursorShown() const { return showsCursor; }

private:
  void takeFinger(const SDL_Event& event);
  void beginFrame();
  void watchScreenKeyboard();
  void apply(const PointerEvent& event);
  void apply(const KeyEvent& event);
  void apply(const TextEvent&) {}
  void apply(const ScreenKeyboardEvent& event) { showsKeyboard = event.Shown; }
  void apply(const GamepadConnectionEvent& event);
  void apply(const GamepadButtonEvent& event);
  void apply(const GamepadAxisEvent& event);
  Gamepad* find(int gamepad);

  Subscription subscription;
  std::vector<InputEvent> pending;
  std::vector<InputEvent> events;
  Buttons<SDL_NUM_SCANCODES> keys;
  bool showsKeyboard = false;
  /// What SDL said last.
  bool knowsKeyboard = false;
  Buttons<3> mouse;
  glm::vec2 mousePosition{0};
  bool usesFingers = false;
  std::vector<Gamepad> gamepads;
  /// The fingers on the screen, by the numbers that we gave them.
  std::vector<std::optional<SDL_FingerID>> fingers;
  bool findsGamepads = false;
  bool showsCursor = true;
};

}  // namespace engine
