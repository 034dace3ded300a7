#pragma once

#include "engine/interface/Element.h"

namespace engine {

/// Base of components that take part in the layout: they state what their element needs, arrange something, or both.
class LayoutPart : public Element {
public:
  /// Returns what the element needs along an axis. It is called for widths first, and for heights when all widths are
  /// set; for children before their parents.
  virtual Need Measure(Axis /*axis*/) { return {}; }
  /// The priority of what this component states in Measure. If several components of an element state a need, the one
  /// with the highest priority counts, and among equals the greatest value.
  virtual int LayoutPriority() const { return 0; }
  /// Whether groups above leave this element alone.
  virtual bool IgnoresLayout() const { return false; }
  /// Sets the size of this element or places its children. Parents come before their children.
  virtual void Arrange(Axis /*axis*/) {}

  /// Marks the element for the layout, which is updated before the frame is drawn. To be called when something has
  /// changed on which the layout depends.
  void MarkForLayout();

protected:
  /// The needs of the element, as measured in this layout.
  const Need& measuredNeed(Axis axis) const { return GetRectangle().needs[axis]; }

  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace engine
