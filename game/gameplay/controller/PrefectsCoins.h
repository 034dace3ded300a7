#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace game {

class ReadableGame;

/// What a Prefect would collect from the provinces that have produced.
std::string DescribePrefectsCoins(const ReadableGame& model);
/// The action with which a played Prefect goes on at once: on the board, the player still chooses between goods and
/// coins. None where he has to be asked, or has played something else.
std::optional<int32_t> PrefectsFirstAction(const ReadableGame& model, int32_t playerId);

}  // namespace game
