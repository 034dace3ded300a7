#pragma once

#include "engine/interface/Control.h"

namespace engine {

/// Base of controls with a sliding handle.
class RangeControl : public Control, public DragPreparationHandler, public DragHandler {
public:
  /// Sets the direction in which the value grows.
  void SetGrowsTo(Direction value);
  Node* Handle() const { return handle.Get(); }
  void SetHandle(const Ref<Node>& node);

  void OnPointerDown(Pointer& pointer) override;
  void OnDragPrepared(Pointer& pointer) override;
  void OnDragged(Pointer& pointer) override;
  void OnMove(Direction direction) override;

protected:
  /// Places the handle, and whatever else shows the value.
  virtual void arrange() = 0;
  /// Called when the user moves the middle of the handle. `part` is the new position of this middle along the control,
  /// from 0 to 1.
  virtual void slideTo(float part) = 0;
  /// Called when the user presses an arrow key. `sign` is 1 or -1.
  virtual void step(float sign) = 0;
  /// Called when the user presses beside the handle.
  virtual void pressBeside(float part) { slideTo(part); }

  /// Stretches the node over a part of its parent along the control, from `from` to `to` (0 to 1).
  void span(Node* node, float from, float to) const;
  /// The position of the pointer along the control, from 0 to 1.
  float partAt(const Pointer& pointer) const;
  void OnEnabled() override;

private:
  Axis axis() const { return growsTo == Direction::Left || growsTo == Direction::Right ? Horizontal : Vertical; }
  bool isReversed() const { return growsTo == Direction::Left || growsTo == Direction::Down; }

  Direction growsTo = Direction::Right;
  Ref<Node> handle;
  /// Distance from the middle of the handle to the point where it was grabbed, as a part of the control.
  float grip = 0;
};

}  // namespace engine
