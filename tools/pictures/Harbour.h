#pragma once

#include "tools/pictures/Drawing.h"

/// The background of the main menu: a Roman harbour in the morning, in the style of the maps.
Drawing PaintHarbour();
