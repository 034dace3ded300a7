#pragma once

namespace engine {
class Node;
}

namespace game {

/// Puts the log of all moves on the screen of a game.
void AddLog(engine::Node& parent);

}  // namespace game
