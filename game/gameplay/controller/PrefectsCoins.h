#pragma once

#include <string>

namespace game {

class GameModel;

/// What a Prefect would collect from the provinces that have produced.
std::string DescribePrefectsCoins(const GameModel& model);

}  // namespace game
