#pragma once

#include <initializer_list>

#include "game/services/platform/MakerPages.h"

namespace engine {
class Node;
}

namespace game {

/// Adds a row of buttons that open pages of the maker in the user's browser. Pages without an address in this build are
/// left out. If none has an address, no row is added.
void AddPageButtons(engine::Node& column, std::initializer_list<MakerPage> pages, bool haveCaptions);

}  // namespace game
