#pragma once

namespace engine {
class Node;
}

namespace game {

/// Puts what shows moves on the board into the scene of a game.
void AddAnimations(engine::Node& parent);

}  // namespace game
