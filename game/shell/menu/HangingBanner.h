#pragma once

#include <string>

#include "engine/interface/Rectangle.h"

namespace game {

/// Adds a red banner that hangs on two ropes from above the screen. It is a column, as long as its contents.
engine::Rectangle& AddHangingBanner(engine::Node& parent, std::string name);

}  // namespace game
