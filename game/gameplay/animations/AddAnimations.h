#pragma once

namespace engine {
class Node;
}

namespace game {

/// Adds the AnimationsManager to the scene of a game.
void AddAnimations(engine::Node& parent);

}  // namespace game
