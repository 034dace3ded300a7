#pragma once

namespace engine {
class Node;
}

namespace game {

/// Adds the hint bar at the top of the screen.
void AddHintBar(engine::Node& screen);

}  // namespace game
