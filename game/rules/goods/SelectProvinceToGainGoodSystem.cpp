/*
 * Turns the choice of a province into a gain of the good that it produces. Judge requires an
 * active province, and apply queues the next action: a plain gain if the good is fixed, or a
 * further choice from a list if the province yields ANY. Nothing enters the storehouse in this
 * step.
 */
#include "game/rules/goods/SelectProvinceToGainGoodSystem.h"

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/SelectGoodFromListToGainSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity SelectProvinceToGainGoodSystem::CreateNewSelectProvinceToGainGoodExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    SelectProvinceToGainGoodE{});
}

ActionStatus SelectProvinceToGainGoodSystem::judge(Entity action) {
  const Entity province = GetWorld().Get<SelectProvinceToGainGoodA>(action).SelectedProvince;
  return GetWorld().GetSystem<ProvincesSystem>().IsProvinceActive(province) ? ActionStatus::OK
                                                                            : ActionStatus::ProvinceIsNotActive;
}

void SelectProvinceToGainGoodSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  // The good is looked up when the answer is applied, not when the action is created, since the
  // province isn't known before.
  const GoodTypeWithQuantity good = world.GetSystem<ProvincesSystem>().GetProductionGood(
      world.Get<SelectProvinceToGainGoodA>(action).SelectedProvince);
  auto next = world.GetSystem<TimelineSystem>().After(action);
  if (good.GoodType == GoodType::ANY) {
    // ANY is a placeholder, so the player has to name a real type first. The empty entity means
    // that no pending gain is waiting, so his pick becomes a gain of its own, with quantity 1
    // because the list holds types alone.
    next.Add(world.GetSystem<SelectGoodFromListToGainSystem>().CreateNewSelectGoodFromListEntity(
        player, TriggerProductionInAProvinceSystem::GetListOfAnyGoods(), {}, PersonalityType::NoType));
  } else {
    next.Add(world.GetSystem<GainGoodSystem>().CreateGainGoodExpected(player, good, PersonalityType::NoType));
  }
}

}  // namespace game
