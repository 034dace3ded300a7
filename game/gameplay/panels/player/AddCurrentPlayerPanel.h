#pragma once

namespace engine {
class Node;
}

namespace game {

/// Puts the player's panel along the lower edge of the screen, and the buttons of a turn into its corner.
void AddCurrentPlayerPanel(engine::Node& screen);

}  // namespace game
