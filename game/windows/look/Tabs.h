#pragma once

#include <string_view>

#include "engine/interface/PictureView.h"
#include "engine/interface/ToggleGroup.h"

namespace game::look {

/// Adds a tab to a row. Of all tabs in the group, one is chosen at a time.
engine::Toggle& AddTab(engine::Node& row, std::string_view key, engine::ToggleGroup& group);
/// Adds the line that marks a chosen tab.
engine::PictureView& AddTabLine(engine::Node& tab);

}  // namespace game::look
