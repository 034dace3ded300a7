#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace game {

class ReadableGame;

/// Describes the coins that a Prefect would collect from the provinces that have produced.
std::string DescribePrefectsCoins(const ReadableGame& model);
/// The action that is chosen automatically for a played Prefect. The player then chooses between goods and coins on the
/// board. Nothing if he has to be asked, or if he has played another card.
std::optional<int32_t> PrefectsFirstAction(const ReadableGame& model, int32_t playerId);

}  // namespace game
