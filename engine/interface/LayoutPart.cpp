#include "engine/interface/LayoutPart.h"

#include "engine/interface/Layout.h"

namespace engine {

void LayoutPart::MarkForLayout() {
  if (!IsEnabled()) return;
  Rectangle& rectangle = GetRectangle();
  rectangle.layout.Mark(rectangle);
}

void LayoutPart::OnEnabled() {
  GetRectangle().parts.push_back(this);
  MarkForLayout();
}

void LayoutPart::OnDisabled() {
  Rectangle& rectangle = GetRectangle();
  std::erase(rectangle.parts, this);
  rectangle.layout.Mark(rectangle);
}

}  // namespace engine
