#pragma once

namespace engine {
class Node;
}

namespace game {

/// Puts the place of the board, with its camera and everything that lies on it, into the scene of a game.
void AddBoard(engine::Node& parent);

}  // namespace game
