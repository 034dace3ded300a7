#pragma once

#include <array>
#include <vector>

#include "game/ai/state/AIBoard.h"

namespace game::ai {

/// Counts properties of a set of cities (PlayerKey), such as provinces or goods. The results depend on nothing but the
/// set, so they can be cached.
class AIHeuristicBoard {
public:
  explicit AIHeuristicBoard(const AIBoard& board);

  int32_t CitiesCount() const { return citiesCount; }
  /// The number of cities in the set. Roman castles are left out.
  int32_t GetHousesCount(PlayerKey key) const { return BitOperationHelper::CountOnesInKey(key & ~castles); }
  int32_t GetHouseTypeCount(AIResourceType good, PlayerKey key) const {
    return BitOperationHelper::CountOnesInKey(key & yields[static_cast<size_t>(good)]);
  }
  /// The number of houses that the god Jupiter counts: all outside brick cities.
  int32_t JupiterHouses(PlayerKey key) const {
    return GetHousesCount(key) - GetHouseTypeCount(AIResourceType::Brick, key);
  }
  int32_t GetPopulatedProvinceCount(PlayerKey key) const;
  int32_t HowManyDifferentGoodsProduce(PlayerKey key) const;
  bool AnyHarbourCity(PlayerKey key) const { return (key & harbours) != 0; }
  int32_t CountColonistInTradePost(PlayerKey key) const {
    return BitOperationHelper::CountOnesInKey(key & tradingPosts);
  }
  /// The number of Roman castles in the set that had a good when the search began.
  int32_t CountNotEmptyOwnedRomanCastle(PlayerKey key) const {
    return BitOperationHelper::CountOnesInKey(key & fullCastles);
  }

private:
  int32_t citiesCount;
  std::array<PlayerKey, AIConst::ResourcesTypesCount> yields{};
  std::vector<PlayerKey> provinces;
  PlayerKey harbours = 0;
  PlayerKey tradingPosts = 0;
  PlayerKey castles = 0;
  PlayerKey fullCastles = 0;
};

}  // namespace game::ai
