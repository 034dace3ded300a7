#pragma once

#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodType.h"

// Components that forum tiles add to pending actions to change their rules.

namespace game {

struct BuildAnyWithoutPayingBricksTag {};
struct BuildHousesForOneSestertriiLessEachTag {};  // Misspelt: BuildHousesForOneSestertiiLessEachTag.
struct BuildOnceInSaltCityPayingOnlyToolTag {};
struct BuildOneHouseWithoutPayingCoinsTag {};
struct FreeHouseBuildingTag {};

/// An additional city in which one house may be built.
struct BuildUsingOneOtherAdjacentColonist {
  Entity LegalPlace;
};

struct BuyGoodsForFree {
  game::GoodType GoodType;
  int32_t Quantity;
};

struct GetAdditionalCoinsForEveryGoodSold {
  int32_t AdditionalCoins;
};

struct GetAdditionalCoinsForSpecificGoodSold {
  game::GoodType GoodType;
  int32_t AdditionalCoins;
};

struct SellForLessCoins {
  int32_t CoinsCount;
};

/// Marks a movement in which places with colonists cost no step. MovedOverColonist is true once such a place was
/// passed.
struct MoveThroughColonistsForFreeTag {
  bool MovedOverColonist;
};

struct EmeritusScipioFishMarketTag {};
struct ServiusMarcellusModificationTag {};

/// Another pending trade, which must have the same direction as the trade with this component: both buy or both sell.
struct ChangeTradeActionToTheSameType {
  Entity EntityToChange;
};

/// Goods that were chosen for an action that is still pending.
struct GoodTypeWithQuantityComponent {
  game::GoodType GoodType;
  int32_t Quantity;
};

}  // namespace game
