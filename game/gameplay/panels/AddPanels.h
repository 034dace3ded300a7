#pragma once

namespace engine {
class Node;
}

namespace game {

/// Puts the players' panels, the hint bar and the menus on the screen of a game.
void AddPanels(engine::Node& parent);

}  // namespace game
