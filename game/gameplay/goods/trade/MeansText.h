#pragma once

#include <cstdint>
#include <string>

namespace game {

/// A text with the player's coins and the free places in his storehouse, each now and after a trade.
std::string MeansText(int32_t coins, int32_t coinsChange, int32_t places, int32_t placesChange);

}  // namespace game
