#pragma once

#include <vector>

#include "tools/pictures/Drawing.h"

/// Paints the previews and miniatures of all maps, the parts of boards that the rulebook shows, and the background of
/// the main menu. `signs` are the icons of the game that appear on the boards.
std::vector<Drawing> PaintMaps(std::vector<Drawing> signs);
