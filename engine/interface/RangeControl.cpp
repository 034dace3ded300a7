/*
 * Turns presses, drags and arrow keys into positions along one axis and passes them to slideTo,
 * pressBeside and step, where a derived class changes its value. partAt and span are counterparts:
 * both flip the axis if the value grows to the left or down, so derived classes only see parts
 * that grow with the value.
 */
#include "engine/interface/RangeControl.h"

#include "engine/interface/Canvas.h"

namespace engine {

void RangeControl::SetGrowsTo(Direction value) {
  growsTo = value;
  arrange();
}

void RangeControl::SetHandle(const Ref<Node>& node) {
  handle = node;
  arrange();
}

void RangeControl::OnPointerDown(Pointer& pointer) {
  Control::OnPointerDown(pointer);
  if (!pointer.IsPrimary() || !IsInteractable()) return;
  const Node* hit = pointer.PressHit.Target.Get();
  const float part = partAt(pointer);
  if (handle && hit && (hit == handle || hit->IsBelow(*handle))) {
    const Rectangle& rectangle = Rectangle::Of(*handle);
    const float middle = (rectangle.AnchorMin()[axis()] + rectangle.AnchorMax()[axis()]) / 2;
    // Keeps the handle from jumping to the pointer. With anchors at 0.2 and 0.4 and a press at
    // 0.35, grip is 0.05, and a drag to 0.55 calls slideTo(0.5).
    grip = part - (isReversed() ? 1 - middle : middle);
  } else {
    grip = 0;
    pressBeside(part);
  }
}

void RangeControl::OnDragPrepared(Pointer& pointer) {
  pointer.HasDragThreshold = false;
}

void RangeControl::OnDragged(Pointer& pointer) {
  if (pointer.IsPrimary() && IsInteractable()) slideTo(partAt(pointer) - grip);
}

void RangeControl::OnMove(Direction direction) {
  const bool isForwards = direction == growsTo;
  const Axis moved = direction == Direction::Left || direction == Direction::Right ? Horizontal : Vertical;
  // A neighbour in the pressed direction takes precedence over changing the value.
  if (Neighbour(direction) || moved != axis() || !IsInteractable()) {
    Control::OnMove(direction);
  } else {
    step(isForwards ? 1 : -1);
  }
}

void RangeControl::span(Node* node, float from, float to) const {
  if (!node) return;
  Rectangle& rectangle = Rectangle::Of(*node);
  glm::vec2 min(0);
  glm::vec2 max(1);
  // Anchors count from the left or bottom: if reversed, 0.2 to 0.5 becomes 0.5 to 0.8.
  min[axis()] = isReversed() ? 1 - to : from;
  max[axis()] = isReversed() ? 1 - from : to;
  rectangle.SetAnchors(min, max);
}

float RangeControl::partAt(const Pointer& pointer) const {
  const Canvas* canvas = GetNode().FindAbove<Canvas>();
  if (!canvas) return 0;
  // The handle's anchors are fractions of its parent, so the pointer is measured there too. The
  // result isn't clamped: beyond the ends it is below 0 or above 1.
  Node* way = handle && handle->Parent() ? handle->Parent() : &GetNode();
  const Rect rect = Rectangle::Of(*way).LocalRect();
  const auto local = canvas->FromScreen(way->GetTransform(), pointer.Position);
  if (!local || rect.Size[axis()] <= 0) return 0;
  const float part = ((*local)[axis()] - rect.Min[axis()]) / rect.Size[axis()];
  return isReversed() ? 1 - part : part;
}

void RangeControl::OnEnabled() {
  Control::OnEnabled();
  arrange();
}

}  // namespace engine
