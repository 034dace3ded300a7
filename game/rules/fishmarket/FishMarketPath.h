#pragma once

#include <span>
#include <vector>

#include "game/rules/model/FishMarketTypes.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The printed ring of a fish market: cost and benefit of each counter on each spot. A counter is an action that
/// players can take there. A counter that the ring doesn't have is of the type Invalid and brings nothing.
class FishMarketPath {
public:
  struct Counter {
    FishMarketActionType Type;
    int32_t Fish = 1;
    int32_t BonusCoins = 0;
    GoodType BonusGood = GoodType::NONE;
  };

  /// The ring of the coastal market: ten spots with one counter each.
  static const FishMarketPath Coastal;
  /// The ring of the mountain market: five spots with two counters each.
  static const FishMarketPath Mountainside;

  int32_t PathLength() const { return static_cast<int32_t>(counters.size()) / CountersPerSpot; }
  FishMarketActionType GetFishmarketActionTypeForPathIndex(int32_t pathIndex, int32_t actionIndex) const;
  GoodTypeWithQuantity GetCostOfAction(int32_t pathIndex, int32_t actionIndex) const;
  int32_t GetBonusCoinsForPathIndex(int32_t pathIndex, int32_t actionIndex) const;
  GoodType GetBonusGoodForPathIndex(int32_t pathIndex, int32_t actionIndex) const;
  /// The goods of which the player chooses one to gain.
  std::vector<GoodType> GetBonusGoodsToSelectFromForPathIndex(int32_t pathIndex, int32_t actionIndex) const;
  /// The goods of which the player chooses one to pay, in addition to the fish.
  std::vector<GoodType> GetSelectGoodCostForPathIndex(int32_t pathIndex, int32_t actionIndex) const;

  const int32_t CountersPerSpot;

private:
  constexpr FishMarketPath(std::span<const Counter> counters, int32_t countersPerSpot)
      : CountersPerSpot(countersPerSpot), counters(counters) {}

  Counter counterAt(int32_t pathIndex, int32_t actionIndex) const;

  /// All counters, ordered by spots.
  std::span<const Counter> counters;
};

}  // namespace game
