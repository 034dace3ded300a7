#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "game/foundation/Enums.h"
#include "game/rules/model/GameTypes.h"

namespace game {

class ReadableGame;
struct MessageParameters;

// Functions about the last round. It begins when a player builds his last house or buys the last card.

/// Whether this player has begun the last round for this reason. Misspelt: CheckIfLastTurnTriggeredByThisAction.
bool CheckIfLastTurnTiggeredByThisAction(const ReadableGame& model, EndGameReason reason, int32_t currentPlayerId);
/// The rich-text tag for a small picture of the player's house.
std::string GetHouseStrokePrefabName(PlayerColor color, bool isTeamplay);
/// The look of the pop-up about the beginning of the last round. Sets `message` to its text, which is empty if the last
/// round hasn't begun.
MessageParameters GetParametersForTriggerEndGamePopup(const ReadableGame& model, std::string& message);
/// Shows the player this pop-up, and calls `onConfirmed` when he closes it. Does nothing if the last round hasn't
/// begun.
void TellOfLastRound(const ReadableGame& model, std::function<void(bool)> onConfirmed = {});

}  // namespace game
