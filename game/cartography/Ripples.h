#pragma once

#include "game/cartography/Canvas.h"
#include "game/cartography/Survey.h"

namespace game {

/// Draws the small waves of the open sea and the dunes of the deserts.
void PaintRipples(Canvas& canvas, const Survey& survey);

}  // namespace game
