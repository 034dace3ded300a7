#pragma once

#include <vector>

#include "game/rules/model/NewGameData.h"

namespace game {

RulesDataContainer RulesOfLastGame();

/// The seats of a new game: one person against two AI players, or two partners against two AI players.
std::vector<NewPlayerData_core> DefaultSeats(bool teamPlay);
/// A seat whose player is named after the colour.
NewPlayerData_core SeatOf(PlayerColor color, PlayerType type);

}  // namespace game
