#pragma once

#include "engine/interface/ScrollView.h"

namespace game {

/// Turns an arrow into a button that scrolls the view by 80 % of its viewport. A direction of 1 scrolls right or up, -1
/// left or down.
void ScrollOnClick(engine::Node& arrow, engine::ScrollView& view, engine::Axis axis, float direction);

}  // namespace game
