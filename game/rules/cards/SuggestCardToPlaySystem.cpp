/*
 * Lets a player name a card from his partner's hand as a suggestion. The action needs no apply
 * step: the answer stays on the timeline, and GetSuggestionFor finds it there when the partner
 * chooses a card.
 */
#include "game/rules/cards/SuggestCardToPlaySystem.h"

#include <algorithm>

#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity SuggestCardToPlaySystem::CreateSuggestCardToPlayExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    SuggestCardToPlayE{});
}

Entity SuggestCardToPlaySystem::GetSuggestionFor(Entity action) const {
  auto& world = GetWorld();
  // A suggestion counts just for a card choice that comes from Zerevod. Without this check, an old
  // suggestion would turn up in the partner's later turns as well.
  if (world.GetSystem<SourcesSystem>().GetPersonalitySource(action) != PersonalityType::Zerevod) return {};
  const int32_t partner = world.GetSystem<PlayersSystem>().GetPartnersId(world.Get<PlayerID>(action).Value);
  const Entity suggestion =
      world.GetSystem<TimelineSystem>().GetLastDoneActionWithComponent<SuggestCardToPlayA>(partner);
  return suggestion ? world.Get<SuggestCardToPlayA>(suggestion).SuggestedCard : Entity();
}

ActionStatus SuggestCardToPlaySystem::judge(Entity action) {
  auto& world = GetWorld();
  const int32_t partner = world.GetSystem<PlayersSystem>().GetPartnersId(world.Get<PlayerID>(action).Value);
  // The suggested card has to be in the partner's hand, not in the hand of the player who answers
  // this action.
  const auto hand = world.GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(partner);
  return std::ranges::find(hand, world.Get<SuggestCardToPlayA>(action).SuggestedCard) != hand.end()
             ? ActionStatus::OK
             : ActionStatus::InvalidCard;
}

}  // namespace game
