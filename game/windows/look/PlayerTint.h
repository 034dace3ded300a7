#pragma once

#include <cstdint>
#include <glm/vec4.hpp>

namespace game {

enum class PlayerColor : int32_t;

/// The colour in which everything of a player is shown. In team play, partners have similar colours.
glm::vec4 TintOf(PlayerColor color, bool isTeamPlay);
/// The colour in which everything of the player's partner is shown.
glm::vec4 TintOfPartner(PlayerColor color);

}  // namespace game
