#pragma once

#include <cstdint>
#include <string>

namespace game {

/// The player's coins and the free places of his storehouse, and what a trade would make of them.
std::string MeansText(int32_t coins, int32_t coinsChange, int32_t places, int32_t placesChange);

}  // namespace game
