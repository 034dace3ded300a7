#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "game/foundation/Enums.h"
#include "game/rules/model/GameTypes.h"

namespace game {

class GameplayController;
class ReadableGame;

// The last round, which begins when a player builds his last house or buys the last card.

bool CheckIfLastTurnTiggeredByThisAction(const ReadableGame& model, EndGameReason reason, int32_t currentPlayerId);
/// The tag that shows the player's house in a rich text.
std::string GetHouseStrokePrefabName(PlayerColor color, bool isTeamplay);
/// Shows a player at this device the pop-up that announces the last round, and calls `onConfirmed` after it. Does
/// nothing if he has already been told.
void TellOfLastRound(GameplayController& controller, int32_t playerId, std::function<void(bool)> onConfirmed = {});

}  // namespace game
