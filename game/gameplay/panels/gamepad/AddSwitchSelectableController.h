#pragma once

namespace engine {
class Node;
}

namespace game {

/// After the panels of the screen, which it leads to.
void AddSwitchSelectableController(engine::Node& screen);

}  // namespace game
