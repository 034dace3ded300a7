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

/// Gives the elements of a scene their sizes and places, once per frame before it is drawn, and only where something
/// has changed. A whole is laid out from the topmost group down: widths first, then heights; every element is measured
/// after its children and arranged before them.
class Layout {
public:
  explicit Layout(Scene& scene);

  /// What the element asks for or holds has changed.
  void Mark(Rectangle& rectangle);
  /// Everything that has changed.
  void UpdateNow();
  /// This element with what it arranges, whether something has changed or not, and then everything that has.
  void UpdateNow(Rectangle& root);
  /// Sizes are being set. Who changes what can be seen now is a round late.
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
  std::vector<Ref<Node>> round;
  std::vector<Rectangle*> resized;
  std::vector<LayoutGroup*> groups;
  /// The whole that is laid out now.
  const Rectangle* current = nullptr;
  bool running = false;
  bool telling = false;
  uint64_t checkedRevision = 0;
  Subscription frames;
};

}  // namespace engine
