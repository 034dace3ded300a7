#pragma once

namespace engine {
class Node;
}

namespace game {

/// Whether the node stands on a small screen, such as that of a phone.
bool IsOnSmallScreen(const engine::Node& node);

}  // namespace game
