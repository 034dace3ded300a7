#pragma once

#include "tools/pictures/Drawing.h"

/// A harbour of the Roman world in the morning, in the hand of the maps. The main menu hangs in it.
Drawing PaintHarbour();
