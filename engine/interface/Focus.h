#pragma once

#include <SDL_scancode.h>

#include "engine/events/Event.h"
#include "engine/scene/Node.h"

namespace engine {

struct KeyEvent;

enum class Direction { Up, Down, Left, Right };

/// The one selected object, which the keyboard and the gamepad act on: scene.Service<Focus>().
class Focus {
public:
  explicit Focus(Scene& scene);

  Node* Selected() const { return selected.Get(); }
  /// None clears the selection. The old object hears of it first.
  void Select(Node* node);
  Event<void(Node* node)> Changed;

  /// Whether keys and gamepads act on the selected object here. A program that leads the selection itself switches it
  /// off; who writes a text still gets the keys.
  bool ActsOnKeys = true;

  /// As if the user pressed the key for it.
  void Submit();
  void Cancel();
  /// To the control that stands in that direction of the selected one.
  void Move(Direction direction);

private:
  void readInput();
  void press(const KeyEvent& key);
  void act(SDL_Scancode key);

  Scene& scene;
  Ref<Node> selected;
  Subscription frames;
};

}  // namespace engine
