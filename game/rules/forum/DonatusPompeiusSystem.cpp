#include "game/rules/forum/DonatusPompeiusSystem.h"

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

int32_t DonatusPompeiusSystem::GetBonusCoins(Entity selectedProvince) const {
  auto& world = GetWorld();
  const auto& provinces = world.GetSystem<ProvincesSystem>();
  const bool hasFishMarket =
      EnumsLogic::IsAnyFishMarketEnabled(world.GetSystem<RulesSystem>().GetRulesDataContainer().ruleVariantFishMarket);
  return hasFishMarket ? provinces.GetProductionGood(selectedProvince).Quantity
                       : provinces.GetProductionCoins(selectedProvince);
}

void DonatusPompeiusSystem::AfterActionUpdate(Entity currentAction, int32_t ownerId) {
  auto& world = GetWorld();
  const Entity province = GetProvinceHarvestedBy(currentAction);
  if (!province) return;
  world.GetSystem<TimelineSystem>()
      .After(currentAction)
      .Add(world.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(ownerId, GetBonusCoins(province)));
}

Entity DonatusPompeiusSystem::GetProvinceHarvestedBy(Entity action) const {
  const auto& world = GetWorld();
  if (world.Has<TriggerProductionInAProvinceA>(action)) {
    const Entity province = world.Get<TriggerProductionInAProvinceA>(action).SelectedProvince;
    return world.Has<FreeChoiceGoodProvince>(province) ? Entity{} : province;
  }
  const bool choosesGood = world.Has<SelectGoodFromListToGainA>(action) && world.Has<ProvinceSource>(action);
  return choosesGood ? world.Get<ProvinceSource>(action).Province : Entity{};
}

}  // namespace game
