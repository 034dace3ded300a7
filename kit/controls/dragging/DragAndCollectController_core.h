#pragma once

#include <vector>

#include "kit/controls/dragging/DraggableUIElement_core.h"

namespace game {

/// Stands above draggable elements: whoever drags one sweeps up the others that the pointer comes across, and drops all
/// of them as one.
class DragAndCollectController_core : public engine::Component {
public:
  engine::Event<void(DraggableUIElement_core& draggableThatGotPickedUp)> OnObjectCollected;
  /// The dragged one comes first.
  engine::Event<void(const std::vector<engine::Ref<DraggableUIElement_core>>& droppedObjects)> OnObjectsDropped;

protected:
  void OnCreated() override;

private:
  void collect(DraggableUIElement_core& found);
  void drop();

  /// The dragged one, and those that it carries.
  std::vector<engine::Ref<DraggableUIElement_core>> collected;
};

}  // namespace game
