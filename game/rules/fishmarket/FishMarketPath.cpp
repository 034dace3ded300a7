/*
 * Answers what a counter of a ring costs and brings, from two constant tables. Each query goes
 * through counterAt, which turns a spot and a counter number into a table index and gives an
 * Invalid counter for a place outside the ring. The goods to choose from aren't in the tables but
 * follow from the type of the counter.
 */
#include "game/rules/fishmarket/FishMarketPath.h"

namespace game {
namespace {

using enum FishMarketActionType;

// Each row holds the counters of one spot, whose index stands behind them.
constexpr FishMarketPath::Counter CoastalCounters[] = {
    {TakeCoins, 2, 8},                  // 0
    {TakeGood, 1, 0, GoodType::FOOD},   // 1
    {Architect},                        // 2
    {TakeGood, 1, 0, GoodType::TOOL},   // 3
    {TakeCoins, 1, 3},                  // 4
    {Senator, 2},                       // 5
    {TakeGood, 1, 0, GoodType::BRICK},  // 6
    {Mercator, 1, 2},                   // 7
    {SelectGood},                       // 8
    {Recruit},                          // 9
};
// Two entries form one spot, so a row with a single entry would shift the counters of all later
// spots.
constexpr FishMarketPath::Counter MountainsideCounters[] = {
    {TakeCoins, 2, 8}, {TakeCoins, 1, 3},                  // 0
    {Recruit},         {TakeGood, 1, 0, GoodType::BRICK},  // 1
    {Architect},       {TakeGood, 1, 0, GoodType::FOOD},   // 2
    {Mercator, 1, 2},  {TakeGood, 1, 0, GoodType::TOOL},   // 3
    {Senator, 2},      {SelectGood},                       // 4
};

}  // namespace

// The ring refers to its table through a span and doesn't copy it, so the table must have static
// storage.
constexpr FishMarketPath FishMarketPath::Coastal(CoastalCounters, 1);
constexpr FishMarketPath FishMarketPath::Mountainside(MountainsideCounters, 2);

FishMarketPath::Counter FishMarketPath::counterAt(int32_t pathIndex, int32_t actionIndex) const {
  const bool exists = pathIndex >= 0 && pathIndex < PathLength() && actionIndex >= 0 && actionIndex < CountersPerSpot;
  // Spot 3, counter 1 of the mountain ring is entry 3 * 2 + 1 = 7, a TOOL for one fish. The
  // Invalid counter keeps the default price of 1 fish, so only its type tells that the counter
  // doesn't exist.
  return exists ? counters[pathIndex * CountersPerSpot + actionIndex] : Counter{Invalid};
}

FishMarketActionType FishMarketPath::GetFishmarketActionTypeForPathIndex(int32_t pathIndex, int32_t actionIndex) const {
  return counterAt(pathIndex, actionIndex).Type;
}

GoodTypeWithQuantity FishMarketPath::GetCostOfAction(int32_t pathIndex, int32_t actionIndex) const {
  return {GoodType::FISH, counterAt(pathIndex, actionIndex).Fish};
}

int32_t FishMarketPath::GetBonusCoinsForPathIndex(int32_t pathIndex, int32_t actionIndex) const {
  return counterAt(pathIndex, actionIndex).BonusCoins;
}

GoodType FishMarketPath::GetBonusGoodForPathIndex(int32_t pathIndex, int32_t actionIndex) const {
  return counterAt(pathIndex, actionIndex).BonusGood;
}

std::vector<GoodType> FishMarketPath::GetBonusGoodsToSelectFromForPathIndex(int32_t pathIndex,
                                                                            int32_t actionIndex) const {
  if (counterAt(pathIndex, actionIndex).Type != SelectGood) return {};
  return {GoodType::WINE, GoodType::CLOTH};
}

std::vector<GoodType> FishMarketPath::GetSelectGoodCostForPathIndex(int32_t pathIndex, int32_t actionIndex) const {
  if (counterAt(pathIndex, actionIndex).Type != Recruit) return {};
  return {GoodType::FOOD, GoodType::TOOL};
}

}  // namespace game
