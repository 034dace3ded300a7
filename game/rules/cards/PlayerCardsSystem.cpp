#include "game/rules/cards/PlayerCardsSystem.h"

#include "game/rules/cards/CardCreatorSystem.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {
namespace {

using enum PersonalityType;

const std::vector<PersonalityType> Hands[2][2] = {
    {{Mercator3, Prefect, Tribune, Prefect, Senator}, {Mercator3, Prefect, Tribune, Prefect, Senator, Magister}},
    {{Mercator3, Prefect, Tribune, Prefect, Senator}, {Mercator3, Prefect, Tribune, Praetor, Zerevod}},
};

}  // namespace

/// The personalities of the player's starting cards. In team play, one partner has the Architect and the other one the
/// Diplomat; without teams, every player has both.
std::vector<PersonalityType> PlayerCardsSystem::startingHandOf(int32_t playerId) const {
  const auto rules = GetWorld().GetSystem<RulesSystem>().GetRulesDataContainer();
  const bool teamPlay = rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled;
  const bool venusDeck = rules.ruleVariantVenusDeck == RuleVariantVenusDeck::Enabled;
  const bool isFirstPartner = teamPlay && playerId < GetWorld().GetSystem<PlayersSystem>().GetPartnersId(playerId);

  std::vector<PersonalityType> hand;
  if (!teamPlay || isFirstPartner) hand.push_back(Architect);
  if (!teamPlay || !isFirstPartner) hand.push_back(Diplomat);
  const auto& others = Hands[teamPlay][venusDeck];
  hand.insert(hand.end(), others.begin(), others.end());
  return hand;
}

void PlayerCardsSystem::CreateAndSetupAllPlayersCards() {
  const int32_t players = GetWorld().GetSystem<PlayersSystem>().GetPlayersCount();
  for (int32_t player = 0; player < players; ++player) {
    for (const PersonalityType personality : startingHandOf(player)) {
      GetWorld().GetSystem<CardCreatorSystem>().CreateBaseCardEntity(personality, player);
    }
  }
}

std::vector<Entity> PlayerCardsSystem::GetAllPlayersCards(int32_t playerId) const {
  auto cards = GetWorld().Entities(engine::With<PlayerID, Personality>());
  std::erase_if(cards, [&](Entity card) { return GetWorld().Get<PlayerID>(card).Value != playerId; });
  return cards;
}

std::vector<Entity> PlayerCardsSystem::GetPlayersCardsInHand(int32_t playerId) const {
  auto cards = GetAllPlayersCards(playerId);
  std::erase_if(cards, [&](Entity card) { return !GetWorld().Has<CardInHandTag>(card); });
  return cards;
}

std::vector<Entity> PlayerCardsSystem::GetDiscardedPlayersCards(int32_t playerId) const {
  auto cards = GetAllPlayersCards(playerId);
  std::erase_if(cards, [&](Entity card) { return GetWorld().Has<CardInHandTag>(card); });
  return cards;
}

PlayerCardsSystem::CardsCount PlayerCardsSystem::GetPlayersCardsCount(int32_t playerId) const {
  return {static_cast<int32_t>(GetPlayersCardsInHand(playerId).size()),
          static_cast<int32_t>(GetAllPlayersCards(playerId).size())};
}

}  // namespace game
