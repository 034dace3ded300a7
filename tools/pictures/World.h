#pragma once

#include "tools/pictures/Drawing.h"

/// The Roman world that the main menu lies on.
Drawing PaintWorld();
