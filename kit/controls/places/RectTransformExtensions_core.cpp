/*
 * Sets single edges of a rectangle, or copies the layout of another one. Each edge setter changes
 * one coordinate of an offset and writes the other back as it was.
 */
#include "kit/controls/places/RectTransformExtensions_core.h"

namespace game {

void SetLeft(engine::Rectangle& rectangle, float left) {
  rectangle.SetOffsetMin({left, rectangle.OffsetMin().y});
}

void SetRight(engine::Rectangle& rectangle, float right) {
  // Right and top are given as distances inwards, so their sign is turned: 10 is stored as -10.
  rectangle.SetOffsetMax({-right, rectangle.OffsetMax().y});
}

void SetTop(engine::Rectangle& rectangle, float top) {
  rectangle.SetOffsetMax({rectangle.OffsetMax().x, -top});
}

void SetBottom(engine::Rectangle& rectangle, float bottom) {
  rectangle.SetOffsetMin({rectangle.OffsetMin().x, bottom});
}

void CopyRectTransformValues(engine::Rectangle& rectangle, const engine::Rectangle& from) {
  rectangle.SetPivot(from.Pivot());
  rectangle.SetAnchors(from.AnchorMin(), from.AnchorMax());
  rectangle.SetAnchoredPosition(from.AnchoredPosition());
  rectangle.SetSizeDelta(from.SizeDelta());
  rectangle.SetLocalScale(from.LocalScale());
}

}  // namespace game
