#pragma once

#include <string>
#include <vector>

#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/goods/GainPlan.h"

namespace game {

class ICurrentPlayerPanelController;

/// The warning for a player who is about to lose goods. Empty if none are lost.
std::string DescribeLostGoods(const GainPlan& plan);

/// Adds one slot of this type for each unit of the goods.
void AddSlots(std::vector<StorehouseGoodStatus>& slots, const std::vector<GoodTypeWithQuantity>& goods,
              StorehouseSlotViewType type);
/// Shows in the panel the player's storehouse, with the goods that he gains and those that have no room.
void ShowGain(ICurrentPlayerPanelController& panel, const ReadableGame& model, int32_t playerId, const GainPlan& plan);

}  // namespace game
