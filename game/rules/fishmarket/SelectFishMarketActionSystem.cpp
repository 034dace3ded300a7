#include "game/rules/fishmarket/SelectFishMarketActionSystem.h"

#include <algorithm>
#include <numeric>

#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/goods/PayGoodsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity SelectFishMarketActionSystem::CreateSelectFishMarketExpected(int32_t playerId, int32_t actionsCount,
                                                                    Entity referredEntity, bool skippable) {
  std::vector<int32_t> indexes(actionsCount);
  std::iota(indexes.begin(), indexes.end(), 0);
  const Entity expected = GetWorld().GetSystem<CurrentActionSystem>().CreateExpected<SelectFishMarketActionE>(
      playerId, skippable ? ActionSkippability::CanBeSkipped : ActionSkippability::CantBeSkipped, indexes);
  GetWorld().Put(expected, ReferredEntity{referredEntity});
  return expected;
}

ActionStatus SelectFishMarketActionSystem::judge(Entity action) {
  const auto offered = GetWorld().GetBuffer<SelectFishMarketActionE>(action);
  const int32_t selected = GetWorld().Get<SelectFishMarketActionA>(action).SelectedActionIndex;
  return std::ranges::find(offered, selected, &SelectFishMarketActionE::PossibleActionIndex) == offered.end()
             ? ActionStatus::InvalidIndex
             : ActionStatus::OK;
}

void SelectFishMarketActionSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& market = world.GetSystem<FishMarketSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const int32_t spot = market.GetIndexOfPlayerToken(player);
  const int32_t selected = world.Get<SelectFishMarketActionA>(action).SelectedActionIndex;

  auto next = world.GetSystem<TimelineSystem>().After(action);
  next.Add(
      world.GetSystem<PayGoodsSystem>().CreatePayGoodsExpected(player, market.GetGoodsCostOfAction(spot, selected)));
  for (const Entity granted : market.CreateActionEntities(player, spot, selected)) next.Add(granted);

  if (const Entity later = world.Get<ReferredEntity>(action).Value) {
    const auto offered = world.GetBuffer<SelectFishMarketActionE>(later);
    const auto taken = std::ranges::find(offered, selected, &SelectFishMarketActionE::PossibleActionIndex);
    offered.RemoveAt(static_cast<int32_t>(taken - offered.begin()));
  }
}

void SelectFishMarketActionSystem::revert(Entity action) {
  auto& world = GetWorld();
  const Entity later = world.Get<ReferredEntity>(action).Value;
  if (!later) return;
  // The second choice must offer the counter again, at its place in the list, which is sorted by index.
  const auto offered = world.GetBuffer<SelectFishMarketActionE>(later);
  const SelectFishMarketActionE counter{world.Get<SelectFishMarketActionA>(action).SelectedActionIndex};
  const auto place =
      std::ranges::lower_bound(offered, counter.PossibleActionIndex, {}, &SelectFishMarketActionE::PossibleActionIndex);
  offered.Insert(static_cast<int32_t>(place - offered.begin()), counter);
}

}  // namespace game
