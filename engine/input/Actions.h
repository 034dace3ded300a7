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

/// An axis that counts to one side only, as if there were a button.
struct AxisSide {
  SDL_GameControllerAxis Axis = SDL_CONTROLLER_AXIS_INVALID;
  /// 1 or -1.
  float Side = 1;

  bool operator==(const AxisSide&) const = default;
};

/// A key, button or axis that drives an action.
struct Binding {
  std::string Action;
  std::variant<SDL_Scancode, MouseButton, SDL_GameControllerButton, SDL_GameControllerAxis, AxisSide> Source;
  /// What the action reads while the key or button is held; an axis is multiplied by it.
  float Value = 1;

  bool operator==(const Binding&) const = default;
};

/// What the user wants, by name, whichever device says so: scene.Service<Actions>().
class Actions {
public:
  explicit Actions(Scene& scene);

  /// The program's actions and what drives them, before the user changes it.
  void Define(std::vector<Binding> defaults);

  /// An axis counts as held from half its way on. Unknown actions are at rest.
  bool IsHeld(std::string_view action) const { return find(action).Held; }
  bool WentDown(std::string_view action) const { return find(action).Down; }
  bool WentUp(std::string_view action) const { return find(action).Up; }
  /// From -1 to 1: the strongest of what drives the action. A key that was only tapped within the frame counts too.
  float Value(std::string_view action) const { return find(action).Value; }
  bool IsAnyHeld() const;
  bool DidAnyGoDown() const;

  /// The bindings of keys that are in force.
  std::vector<Binding> KeyboardMap() const;
  void UseKeyboardMap(const std::vector<Binding>& map);
  void UseDefaultKeyboardMap();
  /// The map as JSON, for the user's settings.
  std::string KeyboardMapText() const;
  /// Uses a map that was saved. A broken one, or one of another set of actions, is refused with a line in the log; the
  /// default holds then.
  bool UseKeyboardMapText(std::string_view text);

private:
  struct State {
    float Value = 0;
    float Tap = 0;
    bool Held = false;
    bool Down = false;
    bool Up = false;
    bool WasHeld = false;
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
