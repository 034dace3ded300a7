#pragma once

#include <SDL_gamecontroller.h>
#include <SDL_scancode.h>

#include <glm/vec2.hpp>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/events/Event.h"
#include "engine/input/InputEvent.h"

namespace engine {

class Input;
class Scene;

/// One direction of an axis, used like a button.
struct AxisSide {
  SDL_GameControllerAxis Axis = SDL_CONTROLLER_AXIS_INVALID;
  /// The direction of the axis: 1 or -1.
  float Side = 1;

  bool operator==(const AxisSide&) const = default;
};

/// A key, button or axis that drives an action.
struct Binding {
  std::string Action;
  std::variant<SDL_Scancode, MouseButton, SDL_GameControllerButton, SDL_GameControllerAxis, AxisSide> Source;
  /// The value of the action while the key or button is held. For an axis, a factor for its position.
  float Value = 1;

  bool operator==(const Binding&) const = default;
};

/// Named actions of the user, independent of the device: scene.Service<Actions>(). Bindings connect them to keys,
/// buttons and axes.
class Actions {
public:
  explicit Actions(Scene& scene);

  /// Sets the program's actions with their default bindings.
  void Define(std::vector<Binding> defaults);

  /// Whether the action's key or button is held. An axis counts as held from half of its range on. Unknown actions are
  /// never held.
  bool IsHeld(std::string_view action) const { return find(action).Held; }
  bool WentDown(std::string_view action) const { return find(action).Down; }
  bool WentUp(std::string_view action) const { return find(action).Up; }
  /// The strongest value of all bindings of the action, from -1 to 1. A key that was pressed and released within the
  /// frame counts, too.
  float Value(std::string_view action) const { return find(action).Value; }
  bool IsAnyHeld() const;
  bool DidAnyGoDown() const;

  /// The present key bindings.
  std::vector<Binding> KeyboardMap() const;
  void UseKeyboardMap(const std::vector<Binding>& map);
  void UseDefaultKeyboardMap();
  /// The present key bindings as JSON, for the user's settings.
  std::string KeyboardMapText() const;
  /// Uses key bindings that KeyboardMapText has returned. If the text is invalid or was made for other actions, the
  /// default bindings are used, a warning is logged, and false is returned.
  bool UseKeyboardMapText(std::string_view text);

private:
  struct State {
    float Value = 0;
    float Tap = 0;
    bool Held = false;
    bool Down = false;
    bool Up = false;
    bool WasHeld = false;
    float LastValue = 0;
  };

  const State& find(std::string_view action) const;
  void update();

  Input& input;
  Subscription subscription;
  std::vector<Binding> defaults;
  std::vector<Binding> bindings;
  std::map<std::string, State, std::less<>> states;
};

}  // namespace engine
