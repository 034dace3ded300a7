/*
 * Turns the request to choose a card from the hand into a choice from a list.
 * CreateSelectCardFromHandExpected() makes the request, optionally marked with the personality
 * that caused it; apply() later reads the hand, filters it by its source and queues a list choice
 * after the action.
 */
#include "game/rules/cards/SelectCardFromHandSystem.h"

#include <algorithm>

#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/cards/SelectCardFromListSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity SelectCardFromHandSystem::CreateSelectCardFromHandExpected(int32_t playerId, PersonalityType personalitySource) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CantBeSkipped, SelectCardFromHandE{});
  if (personalitySource != PersonalityType::NoType) world.Put(expected, PersonalitySource{personalitySource});
  return expected;
}

void SelectCardFromHandSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  // `cards` is a copy, so removing Zerevod below limits the choice and leaves the hand as it is.
  auto cards = world.GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(player);
  // A partner who may play a card because of a Proconsul can't play the card Zerevod.
  if (world.GetSystem<SourcesSystem>().ContainsPersonalitySource(action, PersonalityType::Proconsul)) {
    const auto zerevod = std::ranges::find(cards, PersonalityType::Zerevod, [&](Entity card) {
      return world.GetBuffer<Personality>(card)[0].PersonalityType;
    });
    // Erases the first match; without Zerevod in the hand the list is unchanged.
    if (zerevod != cards.end()) cards.erase(zerevod);
  }
  const Entity choice = world.GetSystem<SelectCardFromListSystem>().CreateSelectCardFromListExpected(
      player, cards, engine::ComponentTypes::Of<SelectCardFromHandE>());
  world.GetSystem<TimelineSystem>().After(action).Add(choice);
}

}  // namespace game
