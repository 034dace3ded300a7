#pragma once

#include <array>

#include "engine/interface/LayoutGroup.h"

namespace engine {

/// Places the children in one row or column.
class LineGroup : public LayoutGroup {
public:
  float Spacing() const { return spacing; }
  void SetSpacing(float value) { change(spacing, value); }
  /// Whether the group sets the children's sizes to what they need. Otherwise they keep their own.
  void SetControlsSize(Axis axis, bool value) { change(controls[axis], value); }
  /// Whether free space is given to all children, not only to flexible ones.
  void SetSpreads(Axis axis, bool value) { change(spreads[axis], value); }
  /// Whether the children are placed in reverse order.
  void SetReversed(bool value) { change(reversed, value); }

  Need Measure(Axis axis) override;
  void Arrange(Axis axis) override;

protected:
  explicit LineGroup(Axis along) : along(along) {}

private:
  Need childNeed(const Rectangle& child, Axis axis) const;
  void arrangeAlong();
  void arrangeAcross(Axis axis);
  void place(Rectangle& child, Axis axis, float start, float length) const;

  Axis along;
  float spacing = 0;
  std::array<bool, 2> controls{true, true};
  std::array<bool, 2> spreads{false, false};
  bool reversed = false;
};

class HorizontalGroup : public LineGroup {
public:
  HorizontalGroup() : LineGroup(Horizontal) {}
};

class VerticalGroup : public LineGroup {
public:
  VerticalGroup() : LineGroup(Vertical) {}
};

}  // namespace engine
