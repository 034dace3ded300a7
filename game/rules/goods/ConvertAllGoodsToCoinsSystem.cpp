#include "game/rules/goods/ConvertAllGoodsToCoinsSystem.h"

#include "game/rules/goods/GoodsLists.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/Results.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity ConvertAllGoodsToCoinsSystem::CreateNewConvertAllGoodsToCoinsEntity(int32_t playerIdToConvert) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      LogicConsts::ControllerActionPlayerID, ActionSkippability::CantBeSkipped,
      ConvertAllGoodsToCoinsE{playerIdToConvert});
  world.Add<CantUndoTag>(expected);
  return expected;
}

GoodsArray ConvertAllGoodsToCoinsSystem::GetConvertedGoods(int32_t playerId) const {
  auto& world = GetWorld();
  GoodsArray goods{};
  for (const Entity sale : world.GetSystem<TimelineSystem>()
                               .GetAllDoneEntitiesOfTypeTillAnotherAction<ConvertAllGoodsToCoinsE, TriggerEndGameE>(
                                   LogicConsts::ControllerActionPlayerID)) {
    if (world.Get<ConvertAllGoodsToCoinsE>(sale).PlayerID != playerId) continue;
    for (const auto& [result] : world.GetBuffer<ResultEntityID>(sale)) {
      if (!world.Has<ConvertAllGoodsToCoinsResult>(result)) continue;
      for (const auto& [good, seller] : world.GetBuffer<ConvertAllGoodsToCoinsResult>(result)) {
        goods[EnumsLogic::ToIndex(good.GoodType)] += good.Quantity;
      }
    }
  }
  return goods;
}

void ConvertAllGoodsToCoinsSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& storehouses = world.GetSystem<StorehouseSystem>();
  const int32_t player = world.Get<ConvertAllGoodsToCoinsE>(action).PlayerID;
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(player);
  auto goods = storehouses.GetGoodsAsList(storehouse);
  std::erase_if(goods, [](const GoodTypeWithQuantity& good) { return good.Quantity == 0; });

  const auto sold =
      world.GetSystem<AddAndRemoveComponentsSystem>().AddResultBuffer<ConvertAllGoodsToCoinsResult>(action);
  for (const auto& good : goods) {
    storehouses.RemoveGoods(storehouse, good);
    sold.Add({good, player});
  }
  world.GetSystem<PlayersSystem>().ChangeCoinsValue(player, BaseValueOf(goods));
}

void ConvertAllGoodsToCoinsSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<ConvertAllGoodsToCoinsResult>(entity)) return;
  auto& storehouses = world.GetSystem<StorehouseSystem>();
  for (const auto& [good, player] : world.GetBuffer<ConvertAllGoodsToCoinsResult>(entity)) {
    storehouses.AddGoods(storehouses.GetStorehouseEntityWithPlayerID(player), good);
    world.GetSystem<PlayersSystem>().ChangeCoinsValue(player, -BaseValueOf({good}));
  }
}

}  // namespace game
