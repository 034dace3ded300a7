#include "game/rules/goods/GainGoodSystem.h"

#include <algorithm>
#include <functional>
#include <numeric>

#include "game/rules/goods/GoodsLists.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Results.h"

namespace game {

void GainGoodSystem::OnCreate() {
  currentActionSystem = &GetWorld().GetSystem<CurrentActionSystem>();
  storehouseSystem = &GetWorld().GetSystem<StorehouseSystem>();
}

Entity GainGoodSystem::CreateGainGoodExpected(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods,
                                              PersonalityType personalitySource, bool canUndo) {
  auto& world = GetWorld();
  const Entity action =
      currentActionSystem->CreateExpected<GainGoodE>(playerId, ActionSkippability::CanBeSkipped, goods);
  if (personalitySource != PersonalityType::NoType) world.Put(action, PersonalitySource{personalitySource});
  if (!canUndo) world.Add<CantUndoTag>(action);
  return action;
}

Entity GainGoodSystem::CreateGainGoodExpected(int32_t playerId, const GoodTypeWithQuantity& good,
                                              PersonalityType personalitySource) {
  return CreateGainGoodExpected(playerId, std::vector{good}, personalitySource, true);
}

std::vector<GoodTypeWithQuantity> GainGoodSystem::GetGoodsListFromExpected(Entity entity) const {
  return GoodsIn<GainGoodE>(GetWorld(), entity);
}

bool GainGoodSystem::IsGainGoodActionAutomatic(int32_t playerId, const GoodsArray& goodsToTake) const {
  const Entity storehouse = storehouseSystem->GetStorehouseEntityWithPlayerID(playerId);
  const int32_t spaceLeft = storehouseSystem->GetStorageSpaceLeft(storehouse);
  const auto kinds = std::ranges::count_if(goodsToTake, [](int64_t quantity) { return quantity > 0; });
  if (spaceLeft == 0 || kinds == 1) return true;
  const bool fishFillsHalfSlot = goodsToTake[EnumsLogic::ToIndex(GoodType::FISH)] > 0 &&
                                 storehouseSystem->GetGoodCount(storehouse, GoodType::FISH) % 2 == 1;
  return kinds - fishFillsHalfSlot <= spaceLeft;
}

void GainGoodSystem::AddToPendingGain(Entity requester, Entity pendingGain, const GoodTypeWithQuantity& good) {
  auto& world = GetWorld();
  const auto previousOffer = GetGoodsListFromExpected(pendingGain);
  const Entity result =
      world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(requester, GainGoodsModifiedEntityResult{pendingGain});
  const auto previousGoods = world.AddBuffer<GainGoodsModifiedGoodsResult>(result);
  for (const auto& previousGood : previousOffer) previousGoods.Add({previousGood});

  GoodsArray goods = StorehouseSystem::GetCostArray(previousOffer);
  goods[EnumsLogic::ToIndex(good.GoodType)] += good.Quantity;
  const auto offer = world.GetBuffer<GainGoodE>(pendingGain);
  offer.Clear();
  for (size_t index = 0; index < goods.size(); ++index) {
    const auto quantity = static_cast<int32_t>(goods[index]);
    if (quantity > 0) offer.Add({{EnumsLogic::ToGoodType(static_cast<int32_t>(index)), quantity}});
  }
}

ActionStatus GainGoodSystem::judge(Entity action) {
  const auto& world = GetWorld();
  const auto answer = GoodsIn<GainGoodA>(world, action);
  if (HasNegativeQuantity(answer)) return ActionStatus::GoodsCountDoesNotMatch;

  const GoodsArray offered = StorehouseSystem::GetCostArray(GoodsIn<GainGoodE>(world, action));
  const GoodsArray taken = StorehouseSystem::GetCostArray(answer);
  const Entity storehouse = storehouseSystem->GetStorehouseEntityWithPlayerID(world.Get<PlayerID>(action).Value);
  const int64_t slots = storehouseSystem->GetSlotsForAdditionalGoods(storehouse, taken);
  const int32_t spaceLeft = storehouseSystem->GetStorageSpaceLeft(storehouse);

  const auto total = [](const GoodsArray& goods) { return std::accumulate(goods.begin(), goods.end(), int64_t{0}); };
  if (slots != spaceLeft && total(taken) < total(offered)) return ActionStatus::NotEnoughGoodsChoosen;
  if (!std::ranges::equal(taken, offered, std::less_equal())) return ActionStatus::GoodsCountDoesNotMatch;
  return slots > spaceLeft ? ActionStatus::NoSpaceLeftInStorehouse : ActionStatus::OK;
}

void GainGoodSystem::apply(Entity action) {
  const Entity storehouse = storehouseSystem->GetStorehouseEntityWithPlayerID(GetWorld().Get<PlayerID>(action).Value);
  for (const auto& good : GoodsIn<GainGoodA>(GetWorld(), action)) storehouseSystem->AddGoods(storehouse, good);
}

void GainGoodSystem::revert(Entity action) {
  const Entity storehouse = storehouseSystem->GetStorehouseEntityWithPlayerID(GetWorld().Get<PlayerID>(action).Value);
  for (const auto& good : GoodsIn<GainGoodA>(GetWorld(), action)) storehouseSystem->RemoveGoods(storehouse, good);
}

}  // namespace game
