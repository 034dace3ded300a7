#include "game/rules/goods/BuyStartingGoodsSystem.h"

#include <algorithm>

#include "game/rules/board/GoodsSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/GoodsLists.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/Results.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity BuyStartingGoodsSystem::CreateBuyStartingGoodsExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CanBeSkipped,
                                                                    BuyStartingGoodsE{});
}

void BuyStartingGoodsSystem::InitActionsAtBegginingOfTheGame() {
  auto& currentActions = GetWorld().GetSystem<CurrentActionSystem>();
  const int32_t player = currentActions.GetCurrentPlayerId();
  currentActions.AppendHintIfNeeded(player);
  currentActions.AppendFirstAction(CreateBuyStartingGoodsExpected(player));
}

ActionStatus BuyStartingGoodsSystem::judge(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const auto goods = GoodsIn<BuyStartingGoodsA>(world, action);
  if (HasNegativeQuantity(goods)) return ActionStatus::CannotBuyThisMuchGood;
  const auto isInPlay = [&](const GoodTypeWithQuantity& good) {
    return world.GetSystem<GoodsSystem>().IsInPlay(good.GoodType);
  };
  if (!std::ranges::all_of(goods, isInPlay)) return ActionStatus::GoodTypeDoesNotMatch;

  const auto& storehouses = world.GetSystem<StorehouseSystem>();
  if (storehouses.GetStorageSpaceLeft(storehouses.GetStorehouseEntityWithPlayerID(player)) < CountOf(goods)) {
    return ActionStatus::NoSpaceLeftInStorehouse;
  }
  return world.GetSystem<PayCoinsSystem>().PlayerHaveEnoughCoins(player, BaseValueOf(goods))
             ? ActionStatus::OK
             : ActionStatus::PlayerHasNotEnoughCoins;
}

void BuyStartingGoodsSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const auto goods = GoodsIn<BuyStartingGoodsA>(world, action);
  auto next = world.GetSystem<TimelineSystem>().After(action);
  next.Add(world.GetSystem<PayCoinsSystem>().CreatePayCoinsExpected(player, BaseValueOf(goods)));
  next.Add(world.GetSystem<GainGoodSystem>().CreateGainGoodExpected(player, goods, PersonalityType::NoType, true));
}

/// Who skips has had his chance, too.
void BuyStartingGoodsSystem::AfterActionUpdate(Entity) {
  auto& world = GetWorld();
  for (const Entity action : world.Entities(engine::With<CurrentActionTag, BuyStartingGoodsE, DoneActionTag>())) {
    const int32_t player = world.Get<PlayerID>(action).Value;
    world.GetSystem<GameDataSystem>().SetPlayerBoughtStartingGoods(player, true);
    world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(action, StartingGoodsBoughtResult{player});
  }
}

void BuyStartingGoodsSystem::UndoResult(Entity entity) {
  if (!GetWorld().Has<StartingGoodsBoughtResult>(entity)) return;
  GetWorld().GetSystem<GameDataSystem>().SetPlayerBoughtStartingGoods(
      GetWorld().Get<StartingGoodsBoughtResult>(entity).PlayerId, false);
}

}  // namespace game
