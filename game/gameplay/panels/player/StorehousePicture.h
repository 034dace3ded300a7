#pragma once

#include <vector>

#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/model/ColonistType.h"

namespace game {

/// What is drawn of a storehouse while a change of it is chosen: its slots from the left, and the change itself.
struct StorehousePicture {
  struct Slot {
    /// Without a good it is empty, or a colonist stands there.
    StorehouseGoodStatus Good;
    game::ColonistType Colonist = ColonistType::NoType;
  };
  std::vector<Slot> Slots;

  // What comes, what goes and what finds no room.
  std::vector<StorehouseGoodStatus> Gains;
  std::vector<StorehouseGoodStatus> Losses;
  std::vector<StorehouseGoodStatus> Warnings;
  std::vector<game::ColonistType> SpentColonists;
};

struct StorehouseRoom {
  /// Slots in all, and those that are free now.
  int32_t Space = 0;
  int32_t Free = 0;
  /// What leaves makes room for what comes.
  bool DiscardFirst = false;
};

/// Two fish share a slot, also where one of them comes or goes. Only salt takes the places that are left when not
/// everything finds room.
StorehousePicture DrawStorehouse(std::vector<StorehouseGoodStatus> goods, const StorehouseColonists& colonists,
                                 const StorehouseRoom& room, TransactionType type);

}  // namespace game
