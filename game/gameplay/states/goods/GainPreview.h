#pragma once

#include <vector>

#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/goods/GainPlan.h"

namespace game {

class ICurrentPlayerPanelController;

/// Adds slots of this type to a list: one for each single good.
void AddSlots(std::vector<StorehouseGoodStatus>& slots, const std::vector<GoodTypeWithQuantity>& goods,
              StorehouseSlotViewType type);
/// Shows the player's storehouse in the panel, with the goods that he gains, and those for which there is no space. The
/// goods `chosen` get the badge of any good, because the player has chosen them among others.
void ShowGain(ICurrentPlayerPanelController& panel, const ReadableGame& model, int32_t playerId, const GainPlan& plan,
              GoodTypeWithQuantity chosen = {});

}  // namespace game
