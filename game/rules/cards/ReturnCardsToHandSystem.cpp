/*
 * Carries out the return of discarded cards to the hand, pays coins for a large return, and in
 * team play queues a second return for the partner. The partner's return runs through the same
 * apply(), told apart by OtherPlayerActionTarget on the action. Follow-up actions are queued after
 * the current one on the timeline.
 */
#include "game/rules/cards/ReturnCardsToHandSystem.h"

#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity ReturnCardsToHandSystem::CreateNewReturnCardsToHandExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    ReturnCardsToHandE{});
}

void ReturnCardsToHandSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto next = world.GetSystem<TimelineSystem>().After(action);
  const int32_t player = world.Get<PlayerID>(action).Value;
  const bool forPartner = world.Has<OtherPlayerActionTarget>(action);
  // `player` is the one who acts, `owner` the one whose cards move; they differ in the partner's
  // return.
  const int32_t owner = forPartner ? world.Get<OtherPlayerActionTarget>(action).OtherPlayerID : player;

  const int32_t returned = world.GetSystem<DiscardedCardsSystem>().ReturnAllPlayersCardsToHand(action, owner);
  // Five returned cards give 5 - 3 = 2 coins; three or fewer create no coin action.
  if (returned > MinimumCardReturnedToGainCoins) {
    const Entity coins =
        world.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(player, returned - MinimumCardReturnedToGainCoins);
    if (forPartner) world.Put(coins, OtherPlayerActionTarget{owner});
    next.Add(coins);
  }
  world.GetSystem<AddAndRemoveComponentsSystem>().AddComponent<CardsReturnedToHandResult>(action, action, true);
  world.Set(action, CardsReturnedToHandResult{returned});

  const auto rules = world.GetSystem<RulesSystem>().GetRulesDataContainer();
  // The forPartner test ends the chain: the queued return carries the target, so it doesn't queue
  // another.
  if (forPartner || rules.ruleVariantTeamPlay != RuleVariantTeamPlay::Enabled ||
      player != world.GetSystem<CurrentActionSystem>().GetBigTurnOwnerId()) {
    return;
  }
  const Entity partnersReturn = CreateNewReturnCardsToHandExpected(player);
  world.Put(partnersReturn, OtherPlayerActionTarget{world.GetSystem<PlayersSystem>().GetPartnersId(player)});
  next.Add(partnersReturn);
}

}  // namespace game
