#pragma once

#include <vector>

#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/model/ColonistType.h"

namespace game {

/// What StorehouseView draws: the slots of a storehouse from left to right, and the change that the player is about to
/// make.
struct StorehousePicture {
  struct Slot {
    /// The good in the slot. Its type is NONE if the slot is empty or has a colonist.
    StorehouseGoodStatus Good;
    game::ColonistType Colonist = ColonistType::NoType;
  };
  std::vector<Slot> Slots;

  // Goods that are added, goods that leave, and goods that have no room.
  std::vector<StorehouseGoodStatus> Gains;
  std::vector<StorehouseGoodStatus> Losses;
  std::vector<StorehouseGoodStatus> Warnings;
  std::vector<game::ColonistType> SpentColonists;
  /// Whether goods are exchanged for each other.
  bool IsExchange = false;
};

struct StorehouseRoom {
  /// The number of all slots, and of those that are free now.
  int32_t Space = 0;
  int32_t Free = 0;
  /// Whether goods that leave make room for those that are added.
  bool DiscardFirst = false;
};

/// Returns what StorehouseView has to draw. Two fish share a slot, even if one of them is added or leaves. If there
/// isn't room for all added goods, only salt takes the free slots.
StorehousePicture DrawStorehouse(std::vector<StorehouseGoodStatus> goods, const StorehouseColonists& colonists,
                                 const StorehouseRoom& room, TransactionType type);

}  // namespace game
