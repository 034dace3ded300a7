#pragma once

#include <array>
#include <vector>

#include "game/ai/state/AIBoard.h"

namespace game::ai {

/// Counts what the cities of a key are. Only what never changes during a game counts, so a key says everything.
class AIHeuristicBoard {
public:
  explicit AIHeuristicBoard(const AIBoard& board);

  int32_t CitiesCount() const { return citiesCount; }
  /// Without Roman castles.
  int32_t GetHousesCount(PlayerKey key) const { return BitOperationHelper::CountOnesInKey(key & ~castles); }
  int32_t GetHouseTypeCount(AIResourceType good, PlayerKey key) const {
    return BitOperationHelper::CountOnesInKey(key & yields[static_cast<size_t>(good)]);
  }
  /// Outside brick cities.
  int32_t JupiterHouses(PlayerKey key) const {
    return GetHousesCount(key) - GetHouseTypeCount(AIResourceType::Brick, key);
  }
  int32_t GetPopulatedProvinceCount(PlayerKey key) const;
  int32_t HowManyDifferentGoodsProduce(PlayerKey key) const;
  bool AnyHarbourCity(PlayerKey key) const { return (key & harbours) != 0; }
  int32_t CountColonistInTradePost(PlayerKey key) const {
    return BitOperationHelper::CountOnesInKey(key & tradingPosts);
  }
  /// Those that had something to give when the search began.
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
