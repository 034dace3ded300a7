#pragma once

#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

// Plain records that queries about the game return. They aren't components.

namespace game {

struct PlayerData {
  Entity PlayerEntity;
  Entity StorehouseEntity;
  int32_t PlayerId;
};

struct CardInBankData {
  Entity CardEntity;
  int32_t Index;
};

struct DiscardedCardData {
  game::Entity Entity;
  int32_t PlayerId;
  int32_t Index;
  game::PersonalityType PersonalityType;
};

struct ForumTileData {
  game::Entity Entity;
  game::ForumTileType ForumTileType;
};

struct TileInForumData {
  Entity ForumEntity;
  int32_t Index;
  bool IsRevealed;
};

/// The price of a house.
struct CostData {
  int32_t Coins = 0;
  GoodsArray Goods{};

  /// All goods, including those with a quantity of 0.
  std::vector<GoodTypeWithQuantity> GoodsToList() const;
};

}  // namespace game
