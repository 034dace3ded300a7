#include "engine/interface/LineGroup.h"

#include <algorithm>
#include <cmath>

namespace engine {

Need LineGroup::Measure(Axis axis) {
  Need total{0, 0, 0};
  for (const Rectangle* child : elements()) {
    const Need need = childNeed(*child, axis);
    if (axis == along) {
      total.Min += need.Min + spacing;
      total.Preferred += need.Preferred + spacing;
      total.Flexible += need.Flexible;
    } else {
      total.Min = std::max(total.Min, need.Min);
      total.Preferred = std::max(total.Preferred, need.Preferred);
      total.Flexible = std::max(total.Flexible, need.Flexible);
    }
  }
  const float around = Padding().Sum(axis) - (axis == along && !elements().empty() ? spacing : 0);
  return {total.Min + around, std::max(total.Min, total.Preferred) + around, total.Flexible};
}

void LineGroup::Arrange(Axis axis) {
  if (axis == along) {
    arrangeAlong();
  } else {
    arrangeAcross(axis);
  }
}

Need LineGroup::childNeed(const Rectangle& child, Axis axis) const {
  Need need = needOf(child, axis);
  if (!controls[axis]) need = {child.Size()[axis], child.Size()[axis], 0};
  if (spreads[axis]) need.Flexible = std::max(need.Flexible, 1.f);
  return need;
}

/// Gives each child its minimum first. Then all children grow evenly up to their preferred sizes, and the flexible ones
/// share the rest by their weights.
void LineGroup::arrangeAlong() {
  const Need total = LineGroup::Measure(along);
  const float room = GetRectangle().Size()[along];
  const float left = room - total.Preferred;
  const float range = total.Preferred - total.Min;
  const float growth = range > 0 ? std::clamp((room - total.Min) / range, 0.f, 1.f) : 0;
  const float share = left > 0 && total.Flexible > 0 ? left / total.Flexible : 0;

  float start = Padding().Start(along);
  if (left > 0 && share == 0) start = startOf(along, total.Preferred - Padding().Sum(along));
  const auto placeNext = [&](Rectangle& child) {
    const Need need = childNeed(child, along);
    const float length = std::lerp(need.Min, need.Preferred, growth) + need.Flexible * share;
    place(child, along, start, length);
    start += length + spacing;
  };
  if (reversed) {
    std::for_each(elements().rbegin(), elements().rend(), [&](Rectangle* child) { placeNext(*child); });
  } else {
    for (Rectangle* child : elements()) placeNext(*child);
  }
}

void LineGroup::arrangeAcross(Axis axis) {
  const float room = GetRectangle().Size()[axis] - Padding().Sum(axis);
  for (Rectangle* child : elements()) {
    const Need need = childNeed(*child, axis);
    const float length = std::clamp(room, need.Min, need.Flexible > 0 ? std::max(room, need.Min) : need.Preferred);
    place(*child, axis, startOf(axis, length), length);
  }
}

/// Places a child that keeps its own size in the space that it was given, by the group's alignment.
void LineGroup::place(Rectangle& child, Axis axis, float start, float length) const {
  const float own = child.Size()[axis];
  if (controls[axis]) {
    child.Place(axis, start, length);
  } else {
    const float part = axis == Horizontal ? Alignment().x : 1 - Alignment().y;
    child.Place(axis, start + (length - own) * part, own);
  }
}

}  // namespace engine
