#pragma once

#include <cstdint>
#include <string>

#include "game/foundation/Enums.h"
#include "game/rules/model/GameTypes.h"

namespace game {

class ReadableGame;
struct MessageParameters;

// The last round, which begins when a player builds his last house or buys the last card.

bool CheckIfLastTurnTiggeredByThisAction(const ReadableGame& model, EndGameReason reason, int32_t currentPlayerId);
/// The tag that shows the player's house in a rich text.
std::string GetHouseStrokePrefabName(PlayerColor color, bool isTeamplay);
/// Look and text of the pop-up that announces the last round. `message` stays empty if there is nothing to tell.
MessageParameters GetParametersForTriggerEndGamePopup(const ReadableGame& model, std::string& message);

}  // namespace game
