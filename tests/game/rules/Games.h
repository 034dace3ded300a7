#pragma once

#include <vector>

#include "game/rules/model/GameModel.h"
#include "game/rules/model/NewGameData.h"

namespace game {

/// The data of a game with so many seats, the first for a human and the others for the AI.
NewGameData NewGame(int seats, MapName map = MapName::Italy, const RulesDataContainer& variants = {});

/// Ends the turn of whoever is on turn, and answers what the game asks itself.
ActionStatus EndTurn(GameModel& model);

}  // namespace game
