#pragma once

#include <SDL_scancode.h>

#include "engine/events/Event.h"
#include "engine/scene/Node.h"

namespace engine {

struct KeyEvent;

enum class Direction { Up, Down, Left, Right };

/// The selected object, which gets the input of keyboard and gamepad: scene.Service<Focus>().
class Focus {
public:
  explicit Focus(Scene& scene);

  Node* Selected() const { return selected.Get(); }
  /// Selects an object; null selects nothing. OnDeselected of the formerly selected object is called first.
  void Select(Node* node);
  Event<void(Node* node)> Changed;

  /// Whether keys and gamepads operate the selected object. Switch it off in a program that handles navigation itself;
  /// text fields still get their keys.
  bool ActsOnKeys = true;

  /// Calls OnSubmitted or OnCancelled of the selected object, as the keys for submitting and cancelling do.
  void Submit();
  void Cancel();
  /// Selects the neighbour of the selected control in this direction.
  void Move(Direction direction);

private:
  void readInput();
  void press(const KeyEvent& key);
  void navigate(SDL_Scancode key);

  Scene& scene;
  Ref<Node> selected;
  Subscription frames;
};

}  // namespace engine
