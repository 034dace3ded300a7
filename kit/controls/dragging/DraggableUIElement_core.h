#pragma once

#include "engine/interface/Element.h"
#include "engine/interface/Handlers.h"
#include "engine/motion/Motion.h"

namespace game {

enum class DragTriggerType : int32_t { FreeDrag, VerticalOnly, HorizontalOnly };

/// The copy of an element that is dragged. It shows how many elements it carries.
struct IDraggableUIElementView_core {
  virtual ~IDraggableUIElementView_core() = default;
  virtual void RefreshDraggable(int amount) = 0;
};

/// An element that can be dragged. It stays where it is; a copy follows the pointer and goes when it is let go.
class DraggableUIElement_core : public engine::Element,
                                public engine::DragPreparationHandler,
                                public engine::DragHandler {
public:
  /// Makes the copy, as large as it is to be. It may have an IDraggableUIElementView_core.
  engine::Builder BuildCopy;
  /// Hidden while the element is carried along.
  engine::Ref<engine::Node> VisualRepresentation;
  /// Where copies appear, and return to. Without one it is the element itself.
  engine::Ref<engine::Node> PositionMarkerToSpawnObjectAt;
  DragTriggerType TriggerType = DragTriggerType::FreeDrag;
  /// Pixels that the pointer has to move first.
  float DragThresholdDefault = 10;
  /// The copy glides to the pointer in so many seconds; at 0 it is there at once.
  double ChaseDuration = 0.4;
  float ScaleChangeMultiplier = 1;
  double ScaleChangeDuration = 0.3;
  /// Otherwise drags do nothing.
  bool ShouldDoDrag = true;

  bool IsDragging() const { return dragging; }
  /// That of the copy; none where it has none, and without a drag.
  IDraggableUIElementView_core* DraggedObjectView() const;
  void SetVisualRepresentationActive(bool active);
  /// A copy flies back from the pointer, and goes when it is there.
  void AnimateReturnFromMouseToOriginalPosition(double duration, std::function<void()> onComplete = {});

  using DragEvent = engine::Event<void(DraggableUIElement_core&, engine::Pointer&)>;
  DragEvent OnDraggingStarted;
  /// Also where the pointer has not moved far enough for a drag.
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
  /// A finger does not hide what it drags.
  glm::vec2 placeFor(const engine::Pointer& pointer) const;

  engine::Ref<engine::Node> copy;
  engine::Motion chase;
  glm::vec2 target{0};
  bool dragging = false;
};

}  // namespace game
