#pragma once

namespace engine {
class Node;
}

namespace game {

/// Adds the buttons along the upper edge of the screen.
void AddUpperPanel(engine::Node& screen);

}  // namespace game
