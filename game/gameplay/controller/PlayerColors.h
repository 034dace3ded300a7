#pragma once

#include <cstdint>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>

namespace game {

class ReadableGame;
enum class PlayerColor : int32_t;

bool IsTeamPlay(const ReadableGame& model);
/// The player's colour, or that of his team in team play.
glm::vec4 TintOf(PlayerColor color, bool isTeamPlay);
glm::vec4 TintOf(const ReadableGame& model, PlayerColor color);
glm::vec4 TintOf(const ReadableGame& model, int32_t playerId);

/// A tag that shows a figure in the player's colour within a rich text: a house, a colonist or the player's sign.
std::string FigureInText(std::string_view figure, PlayerColor color, bool isTeamPlay);

}  // namespace game
