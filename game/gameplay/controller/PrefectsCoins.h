#pragma once

#include <string>

namespace game {

class ReadableGame;

/// A text about what a Prefect would collect from the provinces that have produced.
std::string DescribePrefectsCoins(const ReadableGame& model);

}  // namespace game
