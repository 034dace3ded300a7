#pragma once

#include <string>

namespace engine {
class Node;
}

namespace game {

/// A column that scrolls, for sheets that lie on the board by themselves. Its bar stands beside them.
engine::Node& AddSheetsInPage(engine::Node& page, std::string name);

}  // namespace game
