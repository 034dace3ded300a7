#pragma once

namespace engine {
class Node;
}

namespace game {

/// Puts the place of the board, with its camera and everything that lies on it, into the scene of a game. What points
/// to the board from the screen stands there.
void AddBoard(engine::Node& parent, engine::Node& screen);

}  // namespace game
