#pragma once

#include "engine/interface/ScrollView.h"

namespace game {

/// Makes a button of an arrow. A click leads on by most of what is seen: right or up at 1, left or down at -1.
void ScrollOnClick(engine::Node& arrow, engine::ScrollView& view, engine::Axis axis, float direction);

}  // namespace game
