/*
 * Overwrites the element's size on each fitted axis with its measured minimum or preferred size,
 * leaving other axes alone.
 */
#include "engine/interface/SizeFitter.h"

namespace engine {

void SizeFitter::Set(Axis axis, Fit fit) {
  fits[axis] = fit;
  MarkForLayout();
}

void SizeFitter::Arrange(Axis axis) {
  if (fits[axis] == Fit::None) return;
  Rectangle& rectangle = GetRectangle();
  const Need& need = measuredNeed(axis);
  rectangle.SetSize(axis, fits[axis] == Fit::Min ? need.Min : need.Preferred);
}

}  // namespace engine
