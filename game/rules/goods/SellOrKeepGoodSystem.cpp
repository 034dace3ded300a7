/*
 * Asks a player whether to sell a good or keep it, and queues what follows. Selling leads to a
 * gain of coins; keeping adds the good to the pending gain named in the expected action, or
 * creates a new gain if there is none. Since a pending gain is changed in place, UndoResult can
 * restore its former list of goods.
 */
#include "game/rules/goods/SellOrKeepGoodSystem.h"

#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/GoodsLists.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Results.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity SellOrKeepGoodSystem::CreateSellOrKeepGoodExpected(int32_t playerId, Entity referedEntity,
                                                          const GoodTypeWithQuantity& goodTypeWithQuantity) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CantBeSkipped, SellOrKeepGoodE{referedEntity, goodTypeWithQuantity});
}

ActionStatus SellOrKeepGoodSystem::judge(Entity action) {
  const auto choice = GetWorld().Get<SellOrKeepGoodA>(action).ActionType;
  // Any other value, such as one that was never set, is refused here, because apply would treat
  // everything except SELL as keeping.
  return choice == SellOrKeepGoodActionType::SELL || choice == SellOrKeepGoodActionType::KEEP
             ? ActionStatus::OK
             : ActionStatus::InvalidActionType;
}

void SellOrKeepGoodSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const auto [pendingGain, good] = world.Get<SellOrKeepGoodE>(action);
  auto& gains = world.GetSystem<GainGoodSystem>();
  auto next = world.GetSystem<TimelineSystem>().After(action);
  if (world.Get<SellOrKeepGoodA>(action).ActionType == SellOrKeepGoodActionType::SELL) {
    // The value is taken for the good with its quantity, so the whole lot is sold at once.
    next.Add(world.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(player, EnumsLogic::GetValue(good)));
  } else if (pendingGain) {
    gains.AddToPendingGain(action, pendingGain, good);
  } else {
    next.Add(gains.CreateGainGoodExpected(player, good, PersonalityType::NoType));
  }
}

void SellOrKeepGoodSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  // Without this result no pending gain was changed, as after a sale, and there is nothing to
  // restore.
  if (!world.Has<GainGoodsModifiedEntityResult>(entity)) return;
  const auto offer = world.GetBuffer<GainGoodE>(world.Get<GainGoodsModifiedEntityResult>(entity).ModifiedEntity);
  // The saved goods are the complete former list, so the present one must go first, or its goods
  // would be offered in addition.
  offer.Clear();
  for (const auto& good : GoodsIn<GainGoodsModifiedGoodsResult>(world, entity)) offer.Add({good});
}

}  // namespace game
