#include "game/rules/forum/VitusMarcellusSystem.h"

#include "game/rules/model/Expected.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

int32_t VitusMarcellusSystem::GreatenCoinsCountIfNeeded(Entity entity, int32_t currentCoinsCount, int32_t goodsCount,
                                                        GoodType goodSold) const {
  if (!GetWorld().Has<GetAdditionalCoinsForSpecificGoodSold>(entity)) return currentCoinsCount;
  const auto [good, additionalCoins] = GetWorld().Get<GetAdditionalCoinsForSpecificGoodSold>(entity);
  return good == goodSold ? currentCoinsCount + goodsCount * additionalCoins : currentCoinsCount;
}

void VitusMarcellusSystem::AfterActionUpdate(Entity currentAction, int32_t) {
  for (const Entity sale : pendingTrades<SellE>()) {
    mark(currentAction, sale, GetAdditionalCoinsForSpecificGoodSold{GoodType::WINE, HowMuchMoreForAWine});
  }
}

}  // namespace game
