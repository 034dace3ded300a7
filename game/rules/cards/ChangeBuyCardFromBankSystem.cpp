#include "game/rules/cards/ChangeBuyCardFromBankSystem.h"

#include "game/rules/goods/PayGoodsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity ChangeBuyCardFromBankSystem::CreateChangeBuyCardFromBankExpected(int32_t playerId, Entity entityToChange,
                                                                        const GoodTypeWithQuantity& additionalCost,
                                                                        CardCostType prevCardCostType,
                                                                        CardCostType newCardCostType) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CanBeSkipped,
      ChangeBuyCardFromBankE{additionalCost, prevCardCostType, newCardCostType, entityToChange});
}

ActionStatus ChangeBuyCardFromBankSystem::judge(Entity action) {
  const Entity purchase = GetWorld().Get<ChangeBuyCardFromBankE>(action).EnitityToChange;
  return GetWorld().Has<BuyCardsFromBankE>(purchase) ? ActionStatus::OK : ActionStatus::ActionDoesNotExist;
}

void ChangeBuyCardFromBankSystem::apply(Entity action) {
  auto& world = GetWorld();
  const auto change = world.Get<ChangeBuyCardFromBankE>(action);
  world.GetSystem<TimelineSystem>().After(action).Add(world.GetSystem<PayGoodsSystem>().CreatePayGoodsExpected(
      world.Get<PlayerID>(action).Value, change.AdditionalCost));
  world.Edit<BuyCardsFromBankE>(change.EnitityToChange).CardCost = change.NewCostType;
}

void ChangeBuyCardFromBankSystem::revert(Entity action) {
  const auto change = GetWorld().Get<ChangeBuyCardFromBankE>(action);
  GetWorld().Edit<BuyCardsFromBankE>(change.EnitityToChange).CardCost = change.PrevCostType;
}

}  // namespace game
