#pragma once

namespace engine {
class Node;
}

namespace game {

/// Turns a sign without end while something is awaited, or sets it upright again.
void Spin(engine::Node& sign, bool spins);

}  // namespace game
