#pragma once

#include <cstdint>

#include "game/rules/model/GoodType.h"

namespace game {

// Misspelt: NOT_ALL_VISIBLE.
enum class StorehouseSlotViewType : int32_t { NORMAL, ADDITIONAL, TO_DISCARD, NO_SPACE, NOT_ALL_VISABLE, FISH_MIXED };

/// The reason for the changes that a storehouse shows in a preview.
enum class TransactionType : int32_t { NORMAL, TILE_EXCHANGE, FISH_MARKET_BUY };

/// One slot of a storehouse, as it is drawn.
struct StorehouseGoodStatus {
  game::GoodType GoodType = game::GoodType::NONE;
  StorehouseSlotViewType Type = StorehouseSlotViewType::NORMAL;
  /// A second good that is drawn small on this one: the good for which it is paid or gained. NONE if there is none.
  game::GoodType BadgeType = game::GoodType::NONE;
  int32_t Quantity = 1;

  friend bool operator==(const StorehouseGoodStatus&, const StorehouseGoodStatus&) = default;
};

}  // namespace game
