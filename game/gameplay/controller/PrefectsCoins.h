#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace game {

class ReadableGame;

/// A text about the coins that a Prefect would collect from the provinces that have produced.
std::string DescribePrefectsCoins(const ReadableGame& model);
/// Returns the option that the game chooses by itself for a played Prefect: 0 for goods, 1 for coins. If it has chosen
/// goods, the player can still take the coins by a click on the board. nullopt if the player has to choose the option
/// himself, or if he has played another card.
std::optional<int32_t> AutomaticPrefectOption(const ReadableGame& model, int32_t playerId);

}  // namespace game
