#pragma once

#include <vector>

#include "engine/interface/LayoutPart.h"

namespace engine {

struct Edges {
  float Left = 0;
  float Right = 0;
  float Top = 0;
  float Bottom = 0;

  float Start(Axis axis) const { return axis == Horizontal ? Left : Top; }
  float Sum(Axis axis) const { return axis == Horizontal ? Left + Right : Top + Bottom; }
  friend bool operator==(const Edges&, const Edges&) = default;
};

/// Base of groups that arrange the active children of their element, except for those that ignore the layout. An
/// element has at most one group.
class LayoutGroup : public RoleElement<LayoutGroup, &ElementRoles::Arranger, LayoutPart> {
public:
  const Edges& Padding() const { return padding; }
  void SetPadding(const Edges& value) { change(padding, value); }
  /// Where the children are when there is more space than they need: 0, 0 is lower left, 1, 1 is upper right.
  const glm::vec2& Alignment() const { return alignment; }
  void SetAlignment(const glm::vec2& value) { change(alignment, value); }

protected:
  void OnEnabled() override;
  void OnDisabled() override;

  /// The arranged children, in their order.
  const std::vector<Rectangle*>& elements() const { return arranged; }
  /// The needs of a child, as measured in this layout.
  static const Need& needOf(const Rectangle& element, Axis axis) { return element.needs[axis]; }
  /// The distance from the left or top edge at which children with this total length begin.
  float startOf(Axis axis, float length) const;

  template <typename T>
  void change(T& setting, const T& value) {
    if (setting == value) return;
    setting = value;
    MarkForLayout();
  }

private:
  friend class Layout;

  /// Whether children were added, removed or reordered since the last layout.
  bool hasOtherElements() const;
  void collectElements();
  template <typename Visit>
  void visitElements(const Visit& visit) const;

  Edges padding;
  glm::vec2 alignment{0, 1};
  std::vector<Rectangle*> arranged;
};

}  // namespace engine
