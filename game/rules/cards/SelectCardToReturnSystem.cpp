/*
 * Offers a player his own discarded cards and puts the chosen one back into his hand. The offer is
 * collected when the action is created, and judge compares the answer with that stored offer
 * instead of looking at the discarded cards again.
 */
#include "game/rules/cards/SelectCardToReturnSystem.h"

#include <algorithm>

#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"

namespace game {

// If the player has no discarded cards, the offer is empty and judge rejects any card, so a caller
// that passes `skippable` as false should know that there is one to take.
Entity SelectCardToReturnSystem::CreateSelectCardToReturnExpected(int32_t playerId, bool skippable) {
  auto& world = GetWorld();
  return world.GetSystem<CurrentActionSystem>().CreateExpected<SelectCardToReturnE>(
      playerId, skippable ? ActionSkippability::CanBeSkipped : ActionSkippability::CantBeSkipped,
      world.GetSystem<DiscardedCardsSystem>().GetAllDiscardedPlayerCards(playerId));
}

ActionStatus SelectCardToReturnSystem::judge(Entity action) {
  const auto offered = GetWorld().GetBuffer<SelectCardToReturnE>(action);
  const Entity selected = GetWorld().Get<SelectCardToReturnA>(action).SelectedCard;
  return std::ranges::find(offered, selected, &SelectCardToReturnE::CardEntity) != offered.end()
             ? ActionStatus::OK
             : ActionStatus::InvalidCard;
}

void SelectCardToReturnSystem::apply(Entity action) {
  auto& world = GetWorld();
  world.GetSystem<DiscardedCardsSystem>().ReturnSpecificCardToHand(
      action, world.Get<SelectCardToReturnA>(action).SelectedCard, world.Get<PlayerID>(action).Value);
}

}  // namespace game
