#include "game/gameplay/controller/UselessCards.h"

#include <algorithm>

#include "game/gameplay/controller/CardPayment.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayOtherPlayerDiscardedCardSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/forum/LuciusFlaviusSystem.h"

namespace game {

namespace {

/// A Diplomat is on offer, but refused.
bool hasCardToCopy(const ReadableGame& model, int32_t playerId) {
  auto cards = model.GetSystem<PlayOtherPlayerDiscardedCardSystem>().GetCardsThatPlayerCanChooseFrom(playerId);
  const auto inBank = model.GetSystem<LuciusFlaviusSystem>().GetLegalCardsToChooseFromFromBank(playerId);
  cards.insert(cards.end(), inBank.begin(), inBank.end());
  return std::ranges::any_of(cards, [&](Entity card) {
    return model.GetSystem<PersonalitiesSystem>().GetFirstPersonality(card) != PersonalityType::Diplomat;
  });
}

/// With this tile both cards can be played as one that doesn't pay for places.
bool paysForPlaces(const ReadableGame& model, int32_t playerId) {
  const auto* tiles = model.ForumTilesSystem();
  return !tiles || !tiles->HasPlayerTile(playerId, ForumTileType::EmeritusScipio);
}

}  // namespace

std::string WhyUseless(const ReadableGame& model, int32_t playerId, PersonalityType personality) {
  switch (personality) {
    case PersonalityType::Diplomat:
      return hasCardToCopy(model, playerId) ? "" : "LKey_NoOpponentsCardToCopy";
    case PersonalityType::Senator:
    case PersonalityType::Praetor:
      return CanPayForAnyCard(model, playerId, !paysForPlaces(model, playerId)) ? "" : "LKey_CantPlayCard";
    case PersonalityType::Consul:
    case PersonalityType::Proconsul:
      return CanPayForAnyCard(model, playerId, true) ? "" : "LKey_CantPlayCard";
    default:
      return {};
  }
}

}  // namespace game
