/*
 * Turns lists of goods into single storehouse slots, so that the panel can show a gain beside what
 * the player already has.
 */
#include "game/gameplay/states/goods/GainPreview.h"

#include <algorithm>

#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

void AddSlots(std::vector<StorehouseGoodStatus>& slots, const std::vector<GoodTypeWithQuantity>& goods,
              StorehouseSlotViewType type) {
  for (const auto& [good, quantity] : goods) {
    // A negative quantity would become a huge number as size_t, so it counts as 0.
    slots.insert(slots.end(), static_cast<size_t>(std::max(quantity, 0)), {good, type});
  }
}

void ShowGain(ICurrentPlayerPanelController& panel, const ReadableGame& model, int32_t playerId, const GainPlan& plan,
              GoodTypeWithQuantity chosen) {
  auto slots = panel.GetStorageGoodList(playerId, model.GetStorehouseEntityWithPlayerID(playerId));
  AddSlots(slots, plan.Taken, StorehouseSlotViewType::ADDITIONAL);
  AddSlots(slots, plan.Rest, StorehouseSlotViewType::NO_SPACE);
  for (auto& slot : slots) {
    // Goods he already had get no badge. With 2 wine chosen and 3 gained, the first two gained
    // slots get it.
    const bool isChosen = slot.Type != StorehouseSlotViewType::NORMAL && slot.GoodType == chosen.GoodType;
    if (isChosen && chosen.Quantity-- > 0) slot.BadgeType = GoodType::ANY;
  }
  panel.RefreshStorehouse(slots, playerId, TransactionType::NORMAL);
}

}  // namespace game
