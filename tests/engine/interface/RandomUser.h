#pragma once

#include <random>

#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"

namespace engine {

/// A user who does random things with mouse, fingers, keyboard and gamepads. The same seed repeats the same input.
class RandomUser {
public:
  RandomUser(Scene& scene, uint32_t seed) : scene(scene), random(seed) {}

  /// Sends some random input for the next frame.
  void Act() {
    for (int count = pick(4); count > 0; --count) play(anything());
  }

  /// Releases all buttons and keys and disconnects all gamepads.
  void Rest() {
    for (int button = 0; button < 3; ++button) {
      play(PointerEvent{.What = PointerEvent::Kind::Up, .Button = static_cast<MouseButton>(button)});
    }
    for (int id = 0; id < Devices; ++id) {
      play(PointerEvent{.What = PointerEvent::Kind::Up, .Pointer = id});
      play(GamepadConnectionEvent{id, false});
    }
    for (const auto key : Keys) play(KeyEvent{.Key = key, .Down = false});
  }

private:
  /// The number of fingers, and also that of gamepads.
  static constexpr int Devices = 3;
  static constexpr SDL_Scancode Keys[] = {
      SDL_SCANCODE_RETURN, SDL_SCANCODE_ESCAPE, SDL_SCANCODE_TAB,       SDL_SCANCODE_SPACE,  SDL_SCANCODE_LEFT,
      SDL_SCANCODE_RIGHT,  SDL_SCANCODE_UP,     SDL_SCANCODE_DOWN,      SDL_SCANCODE_HOME,   SDL_SCANCODE_END,
      SDL_SCANCODE_PAGEUP, SDL_SCANCODE_F1,     SDL_SCANCODE_BACKSPACE, SDL_SCANCODE_DELETE, SDL_SCANCODE_A,
  };
  static constexpr SDL_Keycode Symbols[] = {SDLK_a, SDLK_c, SDLK_v, SDLK_x};
  static constexpr int Modifiers[] = {KMOD_NONE, KMOD_LSHIFT, KMOD_LCTRL};
  /// Texts to type. The fifth and the sixth aren't valid UTF-8.
  static constexpr const char* Texts[] = {"a", "-1.5", "日本", "<b>", "\xFF\xFE", "\xE3\x81", "\n", ""};

  void play(InputEvent event) { scene.Service<Input>().Play(std::move(event)); }
  int pick(size_t count) { return static_cast<int>(random() % count); }
  template <typename T, size_t Count>
  T one(const T (&all)[Count]) {
    return all[pick(Count)];
  }
  /// A position for the pointer. It often stays the same, so that presses and releases become clicks.
  glm::vec2 place() {
    const glm::vec2 size = scene.Service<Screen>().Size();
    if (pick(3) == 0) known = glm::vec2(pick(1000), pick(1000)) / 1000.f * size;
    return known;
  }

  InputEvent anything() {
    switch (pick(8)) {
      case 0:
        return KeyEvent{.Key = one(Keys), .Down = pick(2) == 0, .Symbol = one(Symbols), .Modifiers = one(Modifiers)};
      case 1:
        return TextEvent{.Text = one(Texts), .Composing = pick(3) == 0, .Caret = pick(5) - 1};
      case 2:
        return GamepadConnectionEvent{pick(Devices), pick(2) == 0};
      case 3:
        return GamepadButtonEvent{pick(Devices), static_cast<SDL_GameControllerButton>(pick(SDL_CONTROLLER_BUTTON_MAX)),
                                  pick(2) == 0};
      case 4:
        return GamepadAxisEvent{pick(Devices), static_cast<SDL_GameControllerAxis>(pick(SDL_CONTROLLER_AXIS_MAX)),
                                static_cast<float>(pick(21) - 10) / 10};
      default:
        return PointerEvent{.What = static_cast<PointerEvent::Kind>(pick(4)),
                            .Position = place(),
                            .Button = static_cast<MouseButton>(pick(4) % 3),
                            .Scroll = glm::vec2(pick(5) - 2, pick(5) - 2),
                            .Pointer = std::max(pick(8) - 5, PointerEvent::Mouse)};
    }
  }

  Scene& scene;
  std::mt19937 random;
  glm::vec2 known{0};
};

}  // namespace engine
