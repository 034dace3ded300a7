#pragma once

#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// The card in his hand that does most for a player now, by what a beginner should do first: build, buy cards, fill the
/// storehouse, sell from a full one, and take the cards back. NoType where none of them helps.
PersonalityType FindUsefulCard(const ReadableGame& gameModel, int32_t playerId);

}  // namespace game::ai
