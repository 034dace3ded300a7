#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/interface/Canvases.h"
#include "engine/scene/Node.h"

namespace engine {

/// The state of a mouse button or finger, as it is passed to event handlers.
struct Pointer {
  static constexpr int LeftButton = -1;
  static constexpr int RightButton = -2;
  static constexpr int MiddleButton = -3;

  /// One of the mouse buttons, or the number of the finger, from 0.
  int Id = LeftButton;
  bool IsPrimary() const { return Id == LeftButton || Id >= 0; }

  /// Pixels from the lower-left corner of the screen.
  glm::vec2 Position{0};
  /// The movement since the last frame, in pixels.
  glm::vec2 Moved{0};
  glm::vec2 PressPosition{0};
  /// How far the wheel was turned, in lines to the right and up.
  glm::vec2 Scroll{0};

  /// What is under the pointer now, and what was there at the press.
  engine::Hit Hit;
  engine::Hit PressHit;
  /// The number of quick clicks at the same place: 2 for a double click.
  int ClickCount = 0;

  /// Whether a drag begins only after a movement of some pixels. OnDragPrepared may switch it off.
  bool HasDragThreshold = true;
  bool IsDragging = false;

  /// The node that handled the press, and the one that gets the events of a drag.
  Ref<Node> Pressed;
  Ref<Node> Dragged;
  /// The node that is clicked if the pointer is released over it.
  Ref<Node> ClickTarget;
  /// All nodes under the pointer, the innermost first.
  std::vector<Ref<Node>> Entered;
};

}  // namespace engine
