#pragma once

namespace engine {
class Node;
}

namespace game {

/// Puts what tells of points and of the end on the screen of a game.
void AddScoring(engine::Node& parent);

}  // namespace game
