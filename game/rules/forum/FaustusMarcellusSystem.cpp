#include "game/rules/forum/FaustusMarcellusSystem.h"

#include <algorithm>

#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

int32_t FaustusMarcellusSystem::GetLoweredCostIfNeeded(Entity entity, int32_t currentCost, GoodType boughtGood) const {
  if (!GetWorld().Has<BuyGoodsForFree>(entity)) return currentCost;
  const auto [freeGood, quantity] = GetWorld().Get<BuyGoodsForFree>(entity);
  if (boughtGood != freeGood) return currentCost;
  return std::max(currentCost - quantity * EnumsLogic::GetValue(freeGood, true), 0);
}

void FaustusMarcellusSystem::AfterActionUpdate(Entity currentAction, int32_t) {
  for (const Entity purchase : pendingTrades<BuyE>()) {
    mark(currentAction, purchase, BuyGoodsForFree{GoodTypeThatReactsWith, 1});
  }
}

}  // namespace game
