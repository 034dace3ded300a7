#pragma once

#include <vector>

#include "tools/pictures/Drawing.h"

/// The pictures by which players choose a map, painted like the boards themselves, the places that the rulebook speaks
/// of, with the signs of the game on them, and the harbour behind the main menu.
std::vector<Drawing> PaintMaps(std::vector<Drawing> signs);
