#pragma once

#include "engine/interface/Rectangle.h"

namespace game {

// Distances of the edges from those of the anchors.
void SetLeft(engine::Rectangle& rectangle, float left);
void SetRight(engine::Rectangle& rectangle, float right);
void SetTop(engine::Rectangle& rectangle, float top);
void SetBottom(engine::Rectangle& rectangle, float bottom);

/// Gives a rectangle the place that the other one has in its parent.
void CopyRectTransformValues(engine::Rectangle& rectangle, const engine::Rectangle& from);

}  // namespace game
