#pragma once

#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodType.h"

// What forum tiles put on a pending action to change how it works.

namespace game {

struct BuildAnyWithoutPayingBricksTag {};
struct BuildHousesForOneSestertriiLessEachTag {};
struct BuildOnceInSaltCityPayingOnlyToolTag {};
struct BuildOneHouseWithoutPayingCoinsTag {};
struct FreeHouseBuildingTag {};

/// Further cities where one house may be built.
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

/// Places with colonists on the way cost nothing; true once one was passed.
struct MoveThroughColonistsForFreeTag {
  bool MovedOverColonist;
};

struct EmeritusScipioFishMarketTag {};
struct ServiusMarcellusModificationTag {};

/// The trade that must go the same way as this one.
struct ChangeTradeActionToTheSameType {
  Entity EntityToChange;
};

/// Goods chosen for a choice that is still pending.
struct GoodTypeWithQuantityComponent {
  game::GoodType GoodType;
  int32_t Quantity;
};

}  // namespace game
