#pragma once

#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// Estimates how many rounds are left, by the houses, the cards and what the players can buy. 1 in the last round,
/// otherwise at least 2.
int32_t EstimateRoundsToEnd(const ReadableGame& gameModel);

}  // namespace game::ai
