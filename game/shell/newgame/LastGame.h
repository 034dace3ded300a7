#pragma once

#include <vector>

#include "game/rules/model/NewGameData.h"

namespace game {

/// A game of the kind that the user has set up last, or else of the kind that most begin with.
NewGameData LikeLastGame();
/// Begins it. False where it would take the place of a saved game: the user has to say of which.
bool StartGameLikeLast();
RulesDataContainer RulesOfLastGame();

/// One person against two AI players, or two partners against two.
std::vector<NewPlayerData_core> DefaultSeats(bool teamPlay);
/// It has the name of its colour.
NewPlayerData_core SeatOf(PlayerColor color, PlayerType type);

}  // namespace game
