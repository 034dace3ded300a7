#pragma once

#include <string>

namespace engine {
class Node;
}

namespace game {

/// A column that scrolls, for sheets that lie on the board by themselves. Its bar stands on their edge, where nothing
/// of the board is behind it.
engine::Node& AddSheetsInPage(engine::Node& page, std::string name);

}  // namespace game
