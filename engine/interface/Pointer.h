#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/interface/Canvases.h"
#include "engine/scene/Node.h"

namespace engine {

/// A mouse button or a finger, as the handlers of its events see it.
struct Pointer {
  static constexpr int LeftButton = -1;
  static constexpr int RightButton = -2;
  static constexpr int MiddleButton = -3;

  /// One of the mouse buttons, or the number of the finger, from 0.
  int Id = LeftButton;
  bool IsPrimary() const { return Id == LeftButton || Id >= 0; }

  /// Pixels from the lower-left corner of the screen.
  glm::vec2 Position{0};
  /// Since the last frame.
  glm::vec2 Moved{0};
  glm::vec2 PressPosition{0};
  /// Lines of the wheel, to the right and up.
  glm::vec2 Scroll{0};

  /// The topmost thing under the pointer, and what it was at the press.
  engine::Hit Hit;
  engine::Hit PressHit;
  /// 2 for a double click.
  int ClickCount = 0;

  /// Whether a drag begins only after some pixels. A handler of OnDragPrepared may switch it off.
  bool HasDragThreshold = true;
  bool IsDragging = false;

  /// Who took the press, and who would be dragged.
  Ref<Node> Pressed;
  Ref<Node> Dragged;
  /// A release over this node is a click.
  Ref<Node> ClickTarget;
  /// All nodes that it is over, the innermost first.
  std::vector<Ref<Node>> Entered;
};

}  // namespace engine
