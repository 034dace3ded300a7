#include "engine/interface/FlowGroup.h"

#include <algorithm>

namespace engine {

Need FlowGroup::Measure(Axis axis) {
  const float padding = Padding().Sum(axis);
  if (axis == Horizontal) {
    float widest = 0;
    float total = elements().empty() ? 0 : -spacing.x;
    for (const Rectangle* child : elements()) {
      widest = std::max(widest, needOf(*child, Horizontal).Min);
      total += needOf(*child, Horizontal).Preferred + spacing.x;
    }
    return {widest + padding, total + padding, -1};
  }
  breakRows();
  float height = rows.empty() ? 0 : -spacing.y;
  for (const Row& row : rows) height += row.Size.y + spacing.y;
  return {height + padding, height + padding, -1};
}

void FlowGroup::Arrange(Axis axis) {
  breakRows();
  float total = rows.empty() ? 0 : -spacing.y;
  for (const Row& row : rows) total += row.Size.y + spacing.y;

  const float room = roomInRow();
  float top = startOf(Vertical, total);
  size_t index = 0;
  for (const Row& row : rows) {
    const bool isStretched = columnWidth == 0 && row.Flexible > 0;
    const float share = isStretched ? std::max(room - row.Size.x, 0.f) / row.Flexible : 0;
    float left = startOf(Horizontal, row.Size.x + share * row.Flexible);
    for (; index < row.End; ++index) {
      Rectangle& child = *elements()[index];
      if (axis == Horizontal) {
        const float width = widthOf(child) + share * std::max(needOf(child, Horizontal).Flexible, 0.f);
        child.Place(Horizontal, left, width);
        left += width + spacing.x;
      } else {
        const Need& need = needOf(child, Vertical);
        const float height = need.Flexible > 0 ? row.Size.y : need.Preferred;
        child.Place(Vertical, top + (row.Size.y - height) * (1 - Alignment().y), height);
      }
    }
    top += row.Size.y + spacing.y;
  }
}

float FlowGroup::roomInRow() const {
  return GetRectangle().Width() - Padding().Sum(Horizontal);
}

/// The preferred width of a child, at most that of a row.
float FlowGroup::widthOf(const Rectangle& child) const {
  if (columnWidth > 0) return columnWidth;
  const Need& need = needOf(child, Horizontal);
  return std::max(std::min(need.Preferred, roomInRow()), need.Min);
}

void FlowGroup::breakRows() {
  columnWidth = 0;
  fillRows();
  if (!isEven || rows.empty()) return;
  const size_t columns = (elements().size() + rows.size() - 1) / rows.size();
  columnWidth = (roomInRow() + spacing.x) / static_cast<float>(columns) - spacing.x;
  fillRows();
}

void FlowGroup::fillRows() {
  const float room = roomInRow();
  rows.clear();
  for (size_t index = 0; index < elements().size(); ++index) {
    const float width = widthOf(*elements()[index]);
    // A tolerance of a thousandth of a unit, for rounding.
    if (rows.empty() || rows.back().Size.x + spacing.x + width > room + 0.001f) {
      rows.push_back({.Size = {width, 0}});
    } else {
      rows.back().Size.x += spacing.x + width;
    }
    rows.back().End = index + 1;
    rows.back().Flexible += std::max(needOf(*elements()[index], Horizontal).Flexible, 0.f);
    rows.back().Size.y = std::max(rows.back().Size.y, needOf(*elements()[index], Vertical).Preferred);
  }
}

}  // namespace engine
