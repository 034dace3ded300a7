#include "engine/interface/LayoutGroup.h"

#include <algorithm>

#include "engine/interface/Layout.h"
#include "engine/scene/Node.h"

namespace engine {

void LayoutGroup::OnEnabled() {
  GetRectangle().layout.groups.push_back(this);
  RoleElement::OnEnabled();
}

void LayoutGroup::OnDisabled() {
  std::erase(GetRectangle().layout.groups, this);
  RoleElement::OnDisabled();
}

float LayoutGroup::startOf(Axis axis, float length) const {
  const float left = GetRectangle().Size()[axis] - padding.Sum(axis) - length;
  return padding.Start(axis) + left * (axis == Horizontal ? alignment.x : 1 - alignment.y);
}

template <typename Visit>
void LayoutGroup::visitElements(const Visit& visit) const {
  const Node& node = GetNode();
  for (int index = 0; index < node.ChildCount(); ++index) {
    const Node& child = node.Child(index);
    if (!child.IsActive()) continue;
    Rectangle* element = Rectangle::Find(child);
    if (element && !element->ignoresLayout()) visit(element);
  }
}

bool LayoutGroup::hasOtherElements() const {
  size_t count = 0;
  bool same = true;
  visitElements([&](const Rectangle* element) {
    same = same && count < arranged.size() && arranged[count] == element;
    ++count;
  });
  return !same || count != arranged.size();
}

void LayoutGroup::collectElements() {
  arranged.clear();
  visitElements([&](Rectangle* element) { arranged.push_back(element); });
}

}  // namespace engine
