#pragma once

#include <cstdint>
#include <string>

#include "game/foundation/Enums.h"
#include "game/rules/model/GameTypes.h"

namespace game {

class ReadableGame;
struct MessageParameters;

// The end of the game begins with a player's last house or the last card.

bool CheckIfLastTurnTiggeredByThisAction(const ReadableGame& model, EndGameReason reason, int32_t currentPlayerId);
/// A tag for rich text: the player's house.
std::string GetHouseStrokePrefabName(PlayerColor color, bool isTeamplay);
/// How a pop-up tells that the last round has begun, and what it says. Without a message there is nothing to tell.
MessageParameters GetParametersForTriggerEndGamePopup(const ReadableGame& model, std::string& message);

}  // namespace game
