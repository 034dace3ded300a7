#pragma once

#include <initializer_list>

#include "game/services/platform/MakerPages.h"

namespace engine {
class Node;
}

namespace game {

/// Adds a row of buttons that show pages of the maker in the user's browser. What this build does not have is left out,
/// and so is an empty row.
void AddPageButtons(engine::Node& column, std::initializer_list<MakerPage> pages, bool haveCaptions);

}  // namespace game
