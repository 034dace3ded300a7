#pragma once

namespace engine {
class Node;
}

namespace game {

/// Adds the board, its camera and everything that lies on it to the scene of a game. `screen` gets what is drawn over
/// the board: arrows to places beyond the view, and the gamepad's cursor.
void AddBoard(engine::Node& parent, engine::Node& screen);

}  // namespace game
