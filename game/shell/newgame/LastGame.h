#pragma once

#include <vector>

#include "game/rules/model/NewGameData.h"

namespace game {

RulesDataContainer RulesOfLastGame();

/// One person against two AI players, or two partners against two.
std::vector<NewPlayerData_core> DefaultSeats(bool teamPlay);
/// It has the name of its colour.
NewPlayerData_core SeatOf(PlayerColor color, PlayerType type);

}  // namespace game
