#pragma once

#include <string_view>

#include "engine/interface/PictureView.h"
#include "engine/interface/ToggleGroup.h"

namespace game::look {

/// One of a few that stand beside each other, of which one is chosen.
engine::Toggle& AddTab(engine::Node& row, std::string_view key, engine::ToggleGroup& group);
/// Below the chosen one.
engine::PictureView& AddTabLine(engine::Node& tab);

}  // namespace game::look
