/*
 * Stores fixed needs for each axis and asks for a new layout when one changes. The setters for
 * single values pass the other two on unchanged to Set, which ignores equal needs.
 */
#include "engine/interface/LayoutElement.h"

namespace engine {

void LayoutElement::Set(Axis axis, const Need& need) {
  if (needs[axis] == need) return;
  needs[axis] = need;
  MarkForLayout();
}

void LayoutElement::SetMin(Axis axis, float value) {
  endMotion(axis == Horizontal ? "min width" : "min height");
  Set(axis, {value, needs[axis].Preferred, needs[axis].Flexible});
}

void LayoutElement::SetPreferred(Axis axis, float value) {
  endMotion(axis == Horizontal ? "preferred width" : "preferred height");
  Set(axis, {needs[axis].Min, value, needs[axis].Flexible});
}

void LayoutElement::SetFlexible(Axis axis, float value) {
  Set(axis, {needs[axis].Min, needs[axis].Preferred, value});
}

void LayoutElement::SetIgnored(bool value) {
  if (ignored == value) return;
  // Marks the groups above before the change, while they still include this element.
  MarkForLayout();
  ignored = value;
  // When the element rejoins the layout, this second call reaches the groups above, because
  // Layout::Mark doesn't climb past an element that ignores the layout.
  MarkForLayout();
}

}  // namespace engine
