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

/// Arranges the active children of its element, but for those that ignore the layout. One group per element.
class LayoutGroup : public RoleElement<LayoutGroup, &ElementRoles::Arranger, LayoutPart> {
public:
  const Edges& Padding() const { return padding; }
  void SetPadding(const Edges& value) { change(padding, value); }
  /// Where the children stand in the room that they leave: 0, 0 is lower left, 1, 1 is upper right.
  const glm::vec2& Alignment() const { return alignment; }
  void SetAlignment(const glm::vec2& value) { change(alignment, value); }

protected:
  void OnEnabled() override;
  void OnDisabled() override;

  /// In their order.
  const std::vector<Rectangle*>& elements() const { return arranged; }
  /// What the children ask for, as it was measured just now.
  static const Need& needOf(const Rectangle& element, Axis axis) { return element.needs[axis]; }
  /// Distance from the left or top at which something of that length stands.
  float startOf(Axis axis, float length) const;

  template <typename T>
  void change(T& setting, const T& value) {
    if (setting == value) return;
    setting = value;
    MarkForLayout();
  }

private:
  friend class Layout;

  /// Whether children came, went or changed their order since.
  bool hasOtherElements() const;
  void collectElements();
  template <typename Visit>
  void visitElements(const Visit& visit) const;

  Edges padding;
  glm::vec2 alignment{0, 1};
  std::vector<Rectangle*> arranged;
};

}  // namespace engine
