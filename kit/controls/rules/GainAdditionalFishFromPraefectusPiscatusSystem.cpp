/*
 * Turns a player's claim into an expected action for one fish and checks that the fish can be
 * stored. CanTriggerExpectedForAnAction decides whether the claim is allowed at all,
 * CreateExpectedForAnAction builds the action, and judge then compares its fish count with the
 * room in the player's storehouse. Whether claims are open depends on the toggle of
 * EnableOrDisablePlayPraefectusPiscatusSystem.
 */
#include "kit/controls/rules/GainAdditionalFishFromPraefectusPiscatusSystem.h"

#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/FishMarketTypes.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "kit/controls/rules/EnableOrDisablePlayPraefectusPiscatusSystem.h"

namespace game {

// All three conditions must hold: the answer is a claim, the toggle is on, and the player has no
// claim done in the stretch that SelectCardFromHandA delimits. The last one limits the claim to
// once a turn.
bool GainAdditionalFishFromPraefectusPiscatusSystem::CanTriggerExpectedForAnAction(const engine::Record& action,
                                                                                   int32_t playerId) {
  auto& world = GetWorld();
  return action.Is<GainAdditionalFishFromPraefectusPiscatusA>() &&
         world.GetSystem<EnableOrDisablePlayPraefectusPiscatusSystem>().IsPraefectusPiscatusEnabledToPlay() ==
             PraefectusPiscatusEnabledToPlay::Enabled &&
         !world.GetSystem<TimelineSystem>()
              .GetLastDoneActionWithComponentTillAnotherAction<GainAdditionalFishFromPraefectusPiscatusA,
                                                               SelectCardFromHandA>(playerId);
}

Entity GainAdditionalFishFromPraefectusPiscatusSystem::CreateExpectedForAnAction(const engine::Record&,
                                                                                 int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    GainAdditionalFishFromPraefectusPiscatusE{1});
}

ActionStatus GainAdditionalFishFromPraefectusPiscatusSystem::judge(Entity action) {
  auto& world = GetWorld();
  const auto& storehouses = world.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(world.Get<PlayerID>(action).Value);
  // The amount comes from the action, so judge also holds for a count other than 1.
  const auto fish = StorehouseSystem::GetCostArray(
      {{GoodType::FISH, world.Get<GainAdditionalFishFromPraefectusPiscatusE>(action).FishCount}});
  return storehouses.CanStorehouseContainsAdditionalGoods(storehouse, fish) ? ActionStatus::OK
                                                                            : ActionStatus::NoSpaceLeftInStorehouse;
}

}  // namespace game
