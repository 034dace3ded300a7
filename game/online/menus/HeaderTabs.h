#pragma once

#include <string>

#include "engine/interface/Label.h"
#include "game/windows/controls/tabs/HeaderTab.h"

namespace game {

/// Adds a tab to a row. All tabs share the row's width; the selected one is underlined.
HeaderTab& AddHeaderTab(engine::Node& row, std::string name, std::string_view icon = {});
/// Adds a number on a disc to the end of a row.
engine::Label& AddCount(engine::Node& row);
/// Adds a badge to the upper right corner of a control. It shows that something there waits for the user.
engine::Node& AddBadge(engine::Node& control);

}  // namespace game
