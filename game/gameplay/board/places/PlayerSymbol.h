#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

namespace engine {
class Node;
}

namespace game {

enum class PlayerColor : int32_t;

/// Puts the symbol of a player on what is his, for people who cannot tell the colours from each other. Answers none
/// unless the settings ask for symbols.
engine::Node* AddPlayerSymbol(engine::Node& piece, PlayerColor player, const glm::vec4& fill, float size,
                              const glm::vec2& at);

}  // namespace game
