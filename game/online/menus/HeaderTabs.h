#pragma once

#include <string>

#include "engine/interface/Label.h"
#include "game/windows/controls/tabs/HeaderTab.h"

namespace game {

/// A tab that takes its share of the row, with a line below it while it is selected.
HeaderTab& AddHeaderTab(engine::Node& row, std::string name, std::string_view icon = {});
/// How many there are, on a disc behind a text.
engine::Label& AddCount(engine::Node& row);
/// At its upper right corner: something there waits for the user.
engine::Node& AddBadge(engine::Node& control);

}  // namespace game
