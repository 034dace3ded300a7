#include "game/rules/cards/PlayOtherPlayerDiscardedCardSystem.h"

#include <algorithm>

#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/SelectCardFromListSystem.h"
#include "game/rules/forum/LuciusFlaviusSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity PlayOtherPlayerDiscardedCardSystem::CreateSelectCardFromListExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    PlayOtherPlayerDiscardedCardE{});
}

std::vector<Entity> PlayOtherPlayerDiscardedCardSystem::GetCardsThatPlayerCanChooseFrom(int32_t playerId) const {
  auto& world = GetWorld();
  const auto& players = world.GetSystem<PlayersSystem>();
  int32_t partner = LogicConsts::InvalidId;
  Entity copiedByPartner;
  if (world.GetSystem<RulesSystem>().GetRulesDataContainer().ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled) {
    partner = players.GetPartnersId(playerId);
    const Entity partnerEntity = players.GetPlayerEntityWithID(partner);
    if (world.Has<LastCopiedCardByDyplomat>(partnerEntity)) {
      const auto [round, card] = world.Get<LastCopiedCardByDyplomat>(partnerEntity);
      if (round == world.GetSystem<TimelineSystem>().GetRoundNumber()) copiedByPartner = card;
    }
  }

  std::vector<Entity> cards;
  for (const Entity card : world.Entities(engine::With<PlayerID, Personality, DiscardedCard>())) {
    const int32_t owner = world.Get<PlayerID>(card).Value;
    if (owner == playerId || owner == partner || card == copiedByPartner) continue;
    if (world.Get<DiscardedCard>(card).Index != 0) continue;
    if (world.GetSystem<PersonalitiesSystem>().GetFirstPersonality(card) == PersonalityType::Tribune) continue;
    cards.push_back(card);
  }
  return cards;
}

std::vector<Entity> PlayOtherPlayerDiscardedCardSystem::GetOfferedCards(int32_t playerId) const {
  auto cards = GetCardsThatPlayerCanChooseFrom(playerId);
  const auto inBank = GetWorld().GetSystem<LuciusFlaviusSystem>().GetLegalCardsToChooseFromFromBank(playerId);
  cards.insert(cards.end(), inBank.begin(), inBank.end());
  return cards;
}

bool PlayOtherPlayerDiscardedCardSystem::WillBePlayOtherPlayerDiscardedCardLegal(int32_t currentPlayerId) const {
  return std::ranges::any_of(GetOfferedCards(currentPlayerId), [&](Entity card) {
    return GetWorld().GetSystem<PersonalitiesSystem>().GetFirstPersonality(card) != PersonalityType::Diplomat;
  });
}

ActionStatus PlayOtherPlayerDiscardedCardSystem::judge(Entity action) {
  return GetOfferedCards(GetWorld().Get<PlayerID>(action).Value).empty() ? ActionStatus::NoCardsToChooseFrom
                                                                         : ActionStatus::OK;
}

void PlayOtherPlayerDiscardedCardSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  world.GetSystem<TimelineSystem>().After(action).Add(
      world.GetSystem<SelectCardFromListSystem>().CreateSelectCardFromListExpected(
          player, GetCardsThatPlayerCanChooseFrom(player),
          engine::ComponentTypes::Of<PlayOtherPlayerDiscardedCardE>()));
}

}  // namespace game
