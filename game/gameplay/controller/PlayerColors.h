#pragma once

#include <glm/vec4.hpp>

#include "game/rules/model/Enumerations.h"

namespace game {

class GameModel;

bool IsTeamPlay(const GameModel& model);
/// The player's colour, or that of his team in team play.
glm::vec4 TintOf(PlayerColor color, bool isTeamPlay);
glm::vec4 TintOf(const GameModel& model, PlayerColor color);
glm::vec4 TintOf(const GameModel& model, int32_t playerId);

}  // namespace game
