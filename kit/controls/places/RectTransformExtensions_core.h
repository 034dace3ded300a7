#pragma once

#include "engine/interface/Rectangle.h"

namespace game {

// These functions set the distance of an edge from the same edge of the anchors. Positive values lie inside.
void SetLeft(engine::Rectangle& rectangle, float left);
void SetRight(engine::Rectangle& rectangle, float right);
void SetTop(engine::Rectangle& rectangle, float top);
void SetBottom(engine::Rectangle& rectangle, float bottom);

/// Copies pivot, anchors, position, size and scale from another rectangle.
void CopyRectTransformValues(engine::Rectangle& rectangle, const engine::Rectangle& from);

}  // namespace game
