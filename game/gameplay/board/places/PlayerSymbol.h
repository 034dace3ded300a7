#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

namespace engine {
class Node;
}

namespace game {

enum class PlayerColor : int32_t;

/// Adds the symbol of a player to one of his pieces, for people who can't distinguish the colours. Returns null if
/// symbols are switched off in the settings.
engine::Node* AddPlayerSymbol(engine::Node& piece, PlayerColor player, const glm::vec4& fill, float size,
                              const glm::vec2& at);

}  // namespace game
