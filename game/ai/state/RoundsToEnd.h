#pragma once

#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// How many rounds the game still has, by houses, cards and what the players could buy: 1 in the last turn, else 2 or
/// more.
int32_t EstimateRoundsToEnd(const ReadableGame& gameModel);

}  // namespace game::ai
