#pragma once

#include "engine/interface/Element.h"

namespace engine {

/// A component that takes part in the layout: it says what its element asks for, or arranges something, or both.
class LayoutPart : public Element {
public:
  /// Asked for the width first, and for the height when all widths are set; children are asked before their parents.
  virtual Need Measure(Axis /*axis*/) { return {}; }
  /// Where several parts of an element say something, the highest priority counts, then the greatest value.
  virtual int LayoutPriority() const { return 0; }
  /// The groups above leave this element alone.
  virtual bool IgnoresLayout() const { return false; }
  /// Sets the size of this element or places its children. Parents come before their children.
  virtual void Arrange(Axis /*axis*/) {}

  /// Something that the layout depends on has changed. It is done before the frame is drawn.
  void MarkForLayout();

protected:
  /// What the element asks for, as it was measured just now.
  const Need& measuredNeed(Axis axis) const { return GetRectangle().needs[axis]; }

  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace engine
