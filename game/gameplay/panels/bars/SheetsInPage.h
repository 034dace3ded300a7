#pragma once

#include <string>

namespace engine {
class Node;
}

namespace game {

/// Adds a scrolling column for sheets that have no common background, with a scroll bar beside them. Returns the
/// column.
engine::Node& AddSheetsInPage(engine::Node& page, std::string name);

}  // namespace game
