#pragma once

namespace engine {
class Node;
}

namespace game {

/// Starts or stops the rotation of a sign that asks the user to wait. A stopped sign stands upright.
void Spin(engine::Node& sign, bool spins);

}  // namespace game
