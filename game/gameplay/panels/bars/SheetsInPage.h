#pragma once

#include <string>

namespace engine {
class Node;
}

namespace game {

/// Adds a scrolling column for sheets that each have a background of their own, with a scroll bar beside it. Returns
/// the column.
engine::Node& AddSheetsInPage(engine::Node& page, std::string name);

}  // namespace game
