#pragma once

#include <cstdint>
#include <vector>

#include "engine/events/Event.h"
#include "engine/interface/Axis.h"
#include "engine/scene/Object.h"

namespace engine {

class LayoutGroup;
class Node;
class Rectangle;
class Scene;

/// Computes the sizes and places of a scene's elements once per frame, before drawing, and only where something has
/// changed. The layout begins at the topmost group and does all widths first, then all heights. An element is measured
/// after its children, and arranged before them.
class Layout {
public:
  explicit Layout(Scene& scene);

  /// Marks an element for the next layout. To be called when its children, or the sizes that it asks for, have changed.
  void Mark(Rectangle& rectangle);
  /// Lays out all marked elements at once, without waiting for the layout of the frame.
  void UpdateNow();
  /// Lays out this element and the children that it arranges, even if they aren't marked, and then all marked elements.
  void UpdateNow(Rectangle& root);
  /// Whether a layout is being computed now.
  bool IsRunning() const { return running; }

private:
  friend class LayoutGroup;
  friend class Rectangle;

  void runFrame();
  void checkGroups();
  void settle();
  void layOut(Rectangle& root);
  void measure(Rectangle& rectangle, Axis axis);
  void arrange(Rectangle& rectangle, Axis axis);
  void noteResized(Rectangle& rectangle);
  void tellResized();

  Scene& scene;
  std::vector<Ref<Node>> marked;
  /// The marked elements that are being laid out now. Elements that are marked during this round are laid out after it.
  std::vector<Ref<Node>> round;
  std::vector<Rectangle*> resized;
  std::vector<LayoutGroup*> groups;
  /// The topmost element of the part that is laid out now.
  const Rectangle* current = nullptr;
  bool running = false;
  bool telling = false;
  /// The scene's revision when checkGroups was called last.
  uint64_t checkedRevision = 0;
  Subscription frames;
};

}  // namespace engine
