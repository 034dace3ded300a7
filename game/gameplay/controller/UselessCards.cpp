#include "game/gameplay/controller/UselessCards.h"

#include <algorithm>

#include "game/catalogue/cards/SpecialistWarning.h"
#include "game/gameplay/controller/CardPayment.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayOtherPlayerDiscardedCardSystem.h"
#include "game/rules/cards/SpecialistCardSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/forum/LuciusFlaviusSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/services/texts/LanguageManager.h"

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
  const auto unless = [](bool isOfUse, std::string_view key) {
    return isOfUse ? std::string() : LanguageManager::GetLocalized(key);
  };
  if (EnumsLogic::IsSpecialistPersonality(personality)) {
    const bool isOfUse = model.GetSystem<SpecialistCardSystem>().CanPlaySpecialist(playerId, personality);
    return isOfUse ? std::string() : GetTitleAndTextByProduction(personality).Text;
  }
  switch (personality) {
    case PersonalityType::Diplomat:
      return unless(hasCardToCopy(model, playerId), "LKey_NoOpponentsCardToCopy");
    case PersonalityType::Senator:
    case PersonalityType::Praetor:
      return unless(CanPayForAnyCard(model, playerId, !paysForPlaces(model, playerId)), "LKey_CantPlayCard");
    case PersonalityType::Consul:
    case PersonalityType::Proconsul:
      return unless(CanPayForAnyCard(model, playerId, true), "LKey_CantPlayCard");
    default:
      return {};
  }
}

}  // namespace game
