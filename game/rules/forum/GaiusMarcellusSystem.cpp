#include "game/rules/forum/GaiusMarcellusSystem.h"

#include "game/rules/model/Expected.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

int32_t GaiusMarcellusSystem::GreatenCoinsCountIfNeeded(Entity entity, int32_t currentCoinsCount,
                                                        int32_t goodsCount) const {
  if (!GetWorld().Has<GetAdditionalCoinsForEveryGoodSold>(entity)) return currentCoinsCount;
  return currentCoinsCount + goodsCount * GetWorld().Get<GetAdditionalCoinsForEveryGoodSold>(entity).AdditionalCoins;
}

void GaiusMarcellusSystem::AfterActionUpdate(Entity currentAction, int32_t) {
  for (const Entity sale : pendingTrades<SellE>()) {
    mark(currentAction, sale, GetAdditionalCoinsForEveryGoodSold{HowMuchMore});
  }
}

}  // namespace game
