#include "game/gameplay/controller/UselessCards.h"

#include <algorithm>

#include "game/catalogue/cards/SpecialistWarning.h"
#include "game/gameplay/controller/CardPayment.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayOtherPlayerDiscardedCardSystem.h"
#include "game/rules/cards/SpecialistCardSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/forum/LuciusFlaviusSystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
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

/// Wherever his colonists go.
bool canPayForAnyHouse(const ReadableGame& model, int32_t playerId) {
  constexpr ForumTileType TilesThatPay[] = {ForumTileType::Mamercus, ForumTileType::Mamilius, ForumTileType::Marcus,
                                            ForumTileType::AulusArcadius};
  const auto* tiles = model.ForumTilesSystem();
  const auto hasTile = [&](ForumTileType tile) { return tiles && tiles->HasPlayerTile(playerId, tile); };
  if (std::ranges::any_of(TilesThatPay, hasTile)) return true;
  const auto& cities = model.GetSystem<CitiesSystem>();
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = model.GetStorehouseEntityWithPlayerID(playerId);
  return std::ranges::any_of(cities.GetAllCities(), [&](Entity city) {
    return cities.CanPlayerBuildHouseInACity(playerId, city) &&
           model.GetSystem<PayCoinsSystem>().PlayerHaveEnoughCoins(playerId, cities.GetBuildCostCoins(city, true)) &&
           storehouses.CanFullfillCost(storehouse, cities.GetBuildCostGoods(city));
  });
}

}  // namespace

std::string WhyUseless(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card) {
  if (card.size() != 1) return {};
  const PersonalityType personality = card.front();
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

std::string WarningBefore(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card) {
  const bool buildsNothing = card == std::vector{PersonalityType::Architect} && !canPayForAnyHouse(model, playerId);
  return buildsNothing ? LanguageManager::GetLocalized("LKey_OnlyMoveColonists") : WhyUseless(model, playerId, card);
}

}  // namespace game
