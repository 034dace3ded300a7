#pragma once

namespace engine {
class Node;
}

namespace game {

/// Starts or stops the turning of a sign that shows that something is awaited. A stopped sign stands upright.
void Spin(engine::Node& sign, bool spins);

}  // namespace game
