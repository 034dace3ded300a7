#pragma once

#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// Personalities in the player's hand that are useful now. Sorted by what a beginner would do first: build, buy cards,
/// fill the storehouse, sell goods from a full one, take the cards back.
std::vector<PersonalityType> FindUsefulCards(const ReadableGame& gameModel, int32_t playerId);

}  // namespace game::ai
