#pragma once

#include "game/cartography/Canvas.h"
#include "game/cartography/Survey.h"

namespace game {

/// Draws the rivers that cross a canvas.
void PaintRivers(Canvas& canvas, const Survey& survey);

}  // namespace game
