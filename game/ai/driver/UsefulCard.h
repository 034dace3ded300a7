#pragma once

#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// The cards in his hand that do something for a player now, by what a beginner should do first: build, buy cards, fill
/// the storehouse, sell from a full one, and take the cards back.
std::vector<PersonalityType> FindUsefulCards(const ReadableGame& gameModel, int32_t playerId);

}  // namespace game::ai
