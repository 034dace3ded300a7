#pragma once

namespace engine {
class Node;
}

namespace game {

/// Puts the player's hand and the windows of cards, goods and forum tiles on the screen of a game.
void AddCards(engine::Node& parent);

}  // namespace game
