#include "game/rules/cards/PlayOwnLastPlayedCardSystem.h"

#include <algorithm>

#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/SelectPersonalitySystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity PlayOwnLastPlayedCardSystem::CreatePlayOwnLastPlayedCardExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CanBeSkipped,
                                                                    PlayOwnLastPlayedCardE{});
}

Entity PlayOwnLastPlayedCardSystem::GetLastPlayedCardOfPlayer(int32_t playerId) const {
  return GetWorld().GetSystem<DiscardedCardsSystem>().GetDiscardedCard(playerId, 1);
}

ActionStatus PlayOwnLastPlayedCardSystem::judge(Entity action) {
  auto& world = GetWorld();
  const Entity card = GetLastPlayedCardOfPlayer(world.Get<PlayerID>(action).Value);
  if (!card) return ActionStatus::ThereIsNoLastPlayedCard;
  const auto personalities = world.GetSystem<PersonalitiesSystem>().GetPersonalities(card);
  return std::ranges::find(personalities, NotLegalPersonality) == personalities.end()
             ? ActionStatus::OK
             : ActionStatus::MagisterCantUseSenator;
}

void PlayOwnLastPlayedCardSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  world.GetSystem<TimelineSystem>().After(action).Add(
      world.GetSystem<SelectPersonalitySystem>().CreateSelectPersonalityExpected(player,
                                                                                 GetLastPlayedCardOfPlayer(player)));
}

}  // namespace game
