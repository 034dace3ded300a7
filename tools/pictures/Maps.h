#pragma once

#include <vector>

#include "tools/pictures/Drawing.h"

/// The pictures by which players choose a map, painted like the boards themselves, and the world behind the main menu.
std::vector<Drawing> PaintMaps();
