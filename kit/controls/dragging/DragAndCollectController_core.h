#pragma once

#include <vector>

#include "kit/controls/dragging/DraggableUIElement_core.h"

namespace game {

/// Lets the user drag several elements at once: while one element below this node is dragged, others that the pointer
/// touches are collected, and all are dropped together.
class DragAndCollectController_core : public engine::Component {
public:
  engine::Event<void(DraggableUIElement_core& draggableThatGotPickedUp)> OnObjectCollected;
  /// Raised with all dropped elements, of which the first is the one that the user dragged.
  engine::Event<void(const std::vector<engine::Ref<DraggableUIElement_core>>& droppedObjects)> OnObjectsDropped;

protected:
  void OnCreated() override;

private:
  void collect(DraggableUIElement_core& found);
  void drop();

  /// The dragged element, followed by the collected ones. Empty without a drag.
  std::vector<engine::Ref<DraggableUIElement_core>> collected;
};

}  // namespace game
