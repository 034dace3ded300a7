#include "game/rules/forum/TriggerGainCoinsPerHousesInProvincesSystem.h"

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity TriggerGainCoinsPerHousesInProvincesSystem::CreateNewTriggerGainCoinsExpected(int32_t playerId,
                                                                                     int32_t coinsPerNProvinces,
                                                                                     int32_t nProvinces) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CantBeSkipped,
      TriggerGainCoinsPerHousesInProvincesE{coinsPerNProvinces, nProvinces});
}

int32_t TriggerGainCoinsPerHousesInProvincesSystem::GetBonus(int32_t playerId,
                                                             const TriggerGainCoinsPerHousesInProvincesE& terms) const {
  const auto provinces = GetWorld().GetSystem<ProvincesSystem>().GetProvincesWithAtLeastNHouses(playerId, 1);
  return terms.Coins * (static_cast<int32_t>(provinces.size()) / terms.PerNProvincesWithHouse);
}

void TriggerGainCoinsPerHousesInProvincesSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& timeline = world.GetSystem<TimelineSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const int32_t coins = GetBonus(player, world.Get<TriggerGainCoinsPerHousesInProvincesE>(action));
  timeline.ModifyExpected(action, world.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(player, coins),
                          TimelineModificationType::Insert, timeline.GetExpectedIndex(action), true);
}

}  // namespace game
