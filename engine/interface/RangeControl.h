#pragma once

#include "engine/interface/Control.h"

namespace engine {

/// A control with a handle that slides along it.
class RangeControl : public Control, public DragPreparationHandler, public DragHandler {
public:
  /// Where the value grows to.
  void SetGrowsTo(Direction value);
  Node* Handle() const { return handle.Get(); }
  void SetHandle(const Ref<Node>& node);

  void OnPointerDown(Pointer& pointer) override;
  void OnDragPrepared(Pointer& pointer) override;
  void OnDragged(Pointer& pointer) override;
  void OnMove(Direction direction) override;

protected:
  /// Puts handle and fill where they belong.
  virtual void arrange() = 0;
  /// The user wants the middle of the handle there, a part of the way from 0 to 1.
  virtual void slideTo(float part) = 0;
  /// The user goes one step forwards or backwards.
  virtual void step(float sign) = 0;
  /// A press beside the handle.
  virtual void pressBeside(float part) { slideTo(part); }

  /// Spans the node over a part of its parent, along the way of the value.
  void span(Node* node, float from, float to) const;
  /// Where the pointer is along the way.
  float partAt(const Pointer& pointer) const;
  void OnEnabled() override;

private:
  Axis axis() const { return growsTo == Direction::Left || growsTo == Direction::Right ? Horizontal : Vertical; }
  bool isReversed() const { return growsTo == Direction::Left || growsTo == Direction::Down; }

  Direction growsTo = Direction::Right;
  Ref<Node> handle;
  /// From the middle of the handle to where it was taken.
  float grip = 0;
};

}  // namespace engine
