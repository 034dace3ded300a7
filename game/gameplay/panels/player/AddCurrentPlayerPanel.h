#pragma once

namespace engine {
class Node;
}

namespace game {

/// Adds the player's panel at the lower edge of the screen, and the buttons of a turn in the corner.
void AddCurrentPlayerPanel(engine::Node& screen);

}  // namespace game
