#pragma once

#include "engine/interface/Element.h"
#include "engine/interface/Handlers.h"
#include "engine/motion/Motion.h"

namespace game {

enum class DragTriggerType : int32_t { FreeDrag, VerticalOnly, HorizontalOnly };

/// The view of a dragged copy, which shows how many elements are dragged together.
struct IDraggableUIElementView_core {
  virtual ~IDraggableUIElementView_core() = default;
  virtual void RefreshDraggable(int amount) = 0;
};

/// An element that can be dragged. The element itself stays in its place; a copy follows the pointer, and disappears
/// when the pointer is released.
class DraggableUIElement_core : public engine::Element,
                                public engine::DragPreparationHandler,
                                public engine::DragHandler {
public:
  /// Builds the copy that follows the pointer, and sets its size. The copy may have an IDraggableUIElementView_core.
  engine::Builder BuildCopy;
  /// The node that shows the element. It is hidden while the drag of another element has collected this one.
  engine::Ref<engine::Node> VisualRepresentation;
  /// The place at which copies appear, and to which they return. If no node is set, this place is that of the element
  /// itself.
  engine::Ref<engine::Node> PositionMarkerToSpawnObjectAt;
  DragTriggerType TriggerType = DragTriggerType::FreeDrag;
  /// How far the pointer has to move before a drag begins, in pixels.
  float DragThresholdDefault = 10;
  /// How many seconds the copy needs to reach the pointer. At 0 the copy is there at once.
  double ChaseDuration = 0.4;
  float ScaleChangeMultiplier = 1;
  double ScaleChangeDuration = 0.3;
  /// Whether the element can be dragged.
  bool ShouldDoDrag = true;

  bool IsDragging() const { return dragging; }
  /// The view of the present copy. Null if the copy has no view, or without a drag.
  IDraggableUIElementView_core* DraggedObjectView() const;
  void SetVisualRepresentationActive(bool active);
  /// Lets a new copy fly from the last place of the pointer back to its starting place, where it disappears.
  void AnimateReturnFromMouseToOriginalPosition(double duration, std::function<void()> onComplete = {});

  using DragEvent = engine::Event<void(DraggableUIElement_core&, engine::Pointer&)>;
  DragEvent OnDraggingStarted;
  /// Raised when the pointer is released, even if it hasn't moved far enough for a drag.
  DragEvent OnDraggingEnded;

  void OnDragPrepared(engine::Pointer& pointer) override { pointer.HasDragThreshold = false; }
  void OnDragged(engine::Pointer& pointer) override;
  void OnDragEnded(engine::Pointer& pointer) override;

protected:
  void OnDisabled() override;

private:
  bool isFarEnough(const glm::vec2& way) const;
  void begin(engine::Pointer& pointer);
  engine::Node& makeCopy() const;
  glm::vec2 startOfCopies() const;
  /// The place of the copy: at the mouse pointer, but above a finger, which would hide it.
  glm::vec2 placeFor(const engine::Pointer& pointer) const;

  engine::Ref<engine::Node> copy;
  engine::Motion chase;
  glm::vec2 target{0};
  bool dragging = false;
};

}  // namespace game
