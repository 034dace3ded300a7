/*
 * Computes the place and size of an element from its anchors, pivot, anchored position and size
 * delta. Setters store their values and then call change, which recomputes this rectangle and
 * passes a new size down to the child rectangles. The layout notes each resized rectangle on the
 * way and tells of them only when all are up to date. Setters that replace an animated value first
 * end its motion, which has no effect while the layout is running.
 */
#include "engine/interface/Rectangle.h"

#include <algorithm>
#include <glm/common.hpp>
#include <typeinfo>

#include "engine/interface/Layout.h"
#include "engine/interface/LayoutPart.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"

namespace engine {

Rectangle& Rectangle::Of(Node& node) {
  if (Rectangle* found = Find(node)) return *found;
  auto& made = node.ReplaceTransform<Rectangle>();
  // The child rectangles found no parent rectangle until now, so they are placed anew in this one
  // before anything is told of the sizes.
  made.refreshChildren();
  made.layout.tellResized();
  return made;
}

Rectangle* Rectangle::Find(const Node& node) {
  Transform& transform = node.GetTransform();
  // Comparing the exact type is enough because Rectangle is final.
  return typeid(transform) == typeid(Rectangle) ? static_cast<Rectangle*>(&transform) : nullptr;
}

Rectangle::Rectangle(Node& node) : Transform(node), layout(node.GetScene().Service<Layout>()) {
  const Transform& before = node.GetTransform();
  SetLocalRotation(before.LocalRotation());
  SetLocalScale(before.LocalScale());
  refresh(parentRect());
  // A position of zero counts as never placed, so such a node stays in the middle of its parent,
  // where the default anchors put it.
  if (before.LocalPosition() != glm::vec3(0)) SetLocalPosition(before.LocalPosition());
  layout.Mark(*this);
}

void Rectangle::SetAnchors(const glm::vec2& min, const glm::vec2& max) {
  if (anchorMin == min && anchorMax == max) return;
  anchorMin = min;
  anchorMax = max;
  change();
}

void Rectangle::SetPivot(const glm::vec2& value) {
  if (pivot == value) return;
  pivot = value;
  GetNode().GetScene().MarkChanged();
  // A new pivot moves the origin of LocalRect but not the size. refresh passes on only new sizes,
  // so the children have to be updated here.
  refreshChildren();
  change();
}

void Rectangle::SetAnchoredPosition(const glm::vec2& value) {
  endMotion("position");
  if (anchoredPosition == value) return;
  anchoredPosition = value;
  change();
}

void Rectangle::SetSizeDelta(const glm::vec2& value) {
  endMotion("size");
  resize(value);
}

void Rectangle::resize(const glm::vec2& value) {
  if (sizeDelta == value) return;
  sizeDelta = value;
  change();
}

void Rectangle::SetOffsetMin(const glm::vec2& value) {
  endMotion("offsetMin");
  const glm::vec2 shift = value - OffsetMin();
  // Moves the lower-left corner and keeps the upper-right one. With a pivot of 0.5, a size delta
  // of 100 and a position of 0, changing the offset from -50 to -30 gives a shift of 20, a size
  // delta of 80 and a position of 10. The upper offset is still 10 + 40 = 50.
  setOffsets(sizeDelta - shift, anchoredPosition + shift * (1.f - pivot));
}

void Rectangle::SetOffsetMax(const glm::vec2& value) {
  endMotion("offsetMax");
  const glm::vec2 shift = value - OffsetMax();
  setOffsets(sizeDelta + shift, anchoredPosition + shift * pivot);
}

void Rectangle::SetLocalPosition(const glm::vec3& position) {
  // The inverse of the sum in refresh, so that a later refresh arrives at the same position.
  anchoredPosition = glm::vec2(position) - reference(parentRect());
  Transform::SetLocalPosition(position);
}

void Rectangle::Stretch(const glm::vec4& margins) {
  anchorMin = {0, 0};
  anchorMax = {1, 1};
  const glm::vec2 delta(-margins.x - margins.z, -margins.y - margins.w);
  setOffsets(delta, glm::vec2(margins.x, margins.y) + delta * pivot);
}

void Rectangle::SetSize(Axis axis, float value) {
  endMotion(axis == Horizontal ? "size.width" : "size.height");
  glm::vec2 delta = sizeDelta;
  // Solves the size formula in refresh for the size delta. In a parent 400 wide with anchors at 0
  // and 0.5, a width of 250 needs a delta of 50.
  delta[axis] = value - parentRect().Size[axis] * (anchorMax[axis] - anchorMin[axis]);
  resize(delta);
}

void Rectangle::Place(Axis axis, float distance, float length) {
  anchorMin = anchorMax = {0, 1};
  sizeDelta[axis] = length;
  // The y axis points up, so distances from the top are negative. With a distance of 10, a length
  // of 30 and a pivot of 0.5, the pivot is at -25 and the upper edge at -10. Both axes are
  // anchored at the upper left, even though only one is placed.
  anchoredPosition[axis] = axis == Horizontal ? distance + length * pivot.x : -distance - length * (1 - pivot.y);
  change();
}

std::array<glm::vec3, 4> Rectangle::WorldCorners() const {
  const Rect rect = LocalRect();
  const glm::vec2 min = rect.Min;
  const glm::vec2 max = rect.Max();
  return {PointToWorld({min, 0}), PointToWorld({min.x, max.y, 0}), PointToWorld({max, 0}),
          PointToWorld({max.x, min.y, 0})};
}

glm::vec2 Rectangle::ConvertTo(const Transform& other, const glm::vec2& local) const {
  return other.PointFromWorld(PointToWorld({local, 0}));
}

void Rectangle::CopyPlace(const Transform& original) {
  const auto& other = static_cast<const Rectangle&>(original);
  anchorMin = other.anchorMin;
  anchorMax = other.anchorMax;
  SetPivot(other.pivot);
  // Always ends in change, which also applies the anchors that were assigned directly above.
  setOffsets(other.sizeDelta, other.anchoredPosition);
  Transform::CopyPlace(original);
}

void Rectangle::ParentChanged() {
  MarkMoved();
  layout.Mark(*this);
  change();
}

void Rectangle::endMotion(std::string_view property) {
  if (!layout.running) Transform::endMotion(property);
}

void Rectangle::setOffsets(const glm::vec2& newDelta, const glm::vec2& newPosition) {
  endMotion("position");
  endMotion("size");
  sizeDelta = newDelta;
  anchoredPosition = newPosition;
  change();
}

/// Updates the rectangle and everything below it, before any component is told of the change.
void Rectangle::change() {
  refresh(parentRect());
  layout.tellResized();
}

bool Rectangle::ignoresLayout() const {
  return std::ranges::any_of(parts, [](const LayoutPart* part) { return part->IgnoresLayout(); });
}

Rectangle* Rectangle::parentRectangle() const {
  const Node* parent = GetNode().Parent();
  return parent ? Find(*parent) : nullptr;
}

Rect Rectangle::parentRect() const {
  const Rectangle* parent = parentRectangle();
  return parent ? parent->LocalRect() : Rect();
}

glm::vec2 Rectangle::reference(const Rect& parent) const {
  // With a parent from -100 to 100, anchors at 0 and 1 and a pivot of 0.25, this is -50.
  return parent.Min + parent.Size * glm::mix(anchorMin, anchorMax, pivot);
}

void Rectangle::refresh(const Rect& parent) {
  placeAt({reference(parent) + anchoredPosition, LocalPosition().z});
  const glm::vec2 newSize = parent.Size * (anchorMax - anchorMin) + sizeDelta;
  // Children depend on this rectangle's size and pivot, not on its position, so a mere move ends
  // here. This also keeps the recursion short.
  if (newSize == size) return;
  size = newSize;
  if (GetNode().IsActive()) GetNode().GetScene().MarkChanged();
  layout.noteResized(*this);
  refreshChildren();
}

void Rectangle::refreshChildren() {
  const Rect own = LocalRect();
  const Node& node = GetNode();
  for (int index = 0; index < node.ChildCount(); ++index) {
    if (Rectangle* child = Find(node.Child(index))) child->refresh(own);
  }
}

}  // namespace engine
