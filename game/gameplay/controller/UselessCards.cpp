#include "game/gameplay/controller/UselessCards.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/foundation/EnumNames.h"
#include "game/gameplay/controller/CardPayment.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayOtherPlayerDiscardedCardSystem.h"
#include "game/rules/cards/SpecialistCardSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/timeline/ConfirmEndTurnSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

/// The id of the partner, who also acts on the card that the player plays. -1 without team play, and for a card that
/// the player plays by a Proconsul, because only he himself uses that card.
int32_t whoPlaysAlong(const ReadableGame& model, int32_t playerId) {
  const bool isForHimAlone = model.GetSystem<SourcesSystem>().ContainsPersonalitySource(model.GetExpected(playerId),
                                                                                        PersonalityType::Proconsul);
  return isForHimAlone ? -1 : model.GetSystem<PlayersSystem>().GetPartnersId(playerId);
}

PersonalityType firstPersonality(const ReadableGame& model, Entity card) {
  return model.GetSystem<PersonalitiesSystem>().GetFirstPersonality(card);
}

/// The text key of the reason why a Magister can't repeat this card. Empty if he can.
std::string_view whyNotRepeated(const ReadableGame& model, Entity last) {
  constexpr PersonalityType NeverRepeated[] = {PersonalityType::Tribune, PersonalityType::Senator,
                                               PersonalityType::Magister};
  if (!last) return "LKey_DiplomatNoCardToCopy";
  return std::ranges::count(NeverRepeated, firstPersonality(model, last)) > 0 ? "LKey_MagisterCantCopy" : "";
}

/// Explains why a Diplomat who is played after the card `last` would find nothing to copy. Empty if he would find a
/// card.
std::string whyNothingToCopy(const ReadableGame& model, int32_t playerId, Entity last) {
  std::string reason = LanguageManager::GetLocalized("LKey_NoOpponentsCardToCopy");
  for (const Entity card : model.GetSystem<PlayOtherPlayerDiscardedCardSystem>().GetOfferedCards(playerId)) {
    const std::string refusal = WhyNotCopied(model, playerId, card, last);
    if (refusal.empty()) return {};
    if (firstPersonality(model, card) != PersonalityType::Diplomat) reason = refusal;
  }
  return reason;
}

/// Whether the player has to pay the surcharges of the card bank's slots. With the tile Emeritus Scipio, he can play
/// the card as another one, with which he doesn't pay surcharges.
bool paysForPlaces(const ReadableGame& model, int32_t playerId) {
  const auto* tiles = model.ForumTilesSystem();
  return !tiles || !tiles->HasPlayerTile(playerId, ForumTileType::EmeritusScipio);
}

/// Whether the player has the goods for a house in at least one city, no matter which cities his colonists can reach.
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

std::string WhyNotCopied(const ReadableGame& model, int32_t playerId, Entity card, Entity last) {
  const PersonalityType copied = firstPersonality(model, card);
  // A player who carries out his partner's Diplomat has to copy a card, even if it has no effect.
  const bool mustCopy = model.GetSystem<ConfirmEndTurnSystem>().HasPlayedAsPartner(playerId);
  if (mustCopy && copied != PersonalityType::Diplomat) return {};
  if (copied == PersonalityType::Consul || copied == PersonalityType::Proconsul) {
    return WhyUseless(model, playerId, {copied});
  }
  std::string_view reason;
  if (copied == PersonalityType::Diplomat) reason = "LKey_DiplomatCopyWarning";
  if (copied == PersonalityType::Magister) {
    // The Magister would repeat another Diplomat, who could only copy the same cards.
    const bool copiesAgain = firstPersonality(model, last) == PersonalityType::Diplomat;
    reason = copiesAgain ? "LKey_MagisterCantCopy" : whyNotRepeated(model, last);
  }
  return reason.empty() ? std::string()
                        : FillText(LanguageManager::GetLocalized(reason),
                                   {LocalizationHelper::GetLocalizedPersonalityName(copied)});
}

std::string WhyUseless(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card) {
  if (card.size() != 1) return {};
  const PersonalityType personality = card.front();
  const int32_t partner = whoPlaysAlong(model, playerId);
  const auto servesOne = [&](auto isOfUseFor) {
    return isOfUseFor(playerId) || (partner != -1 && isOfUseFor(partner));
  };
  const auto unless = [](bool isOfUse, std::string_view key) {
    return isOfUse ? std::string() : LanguageManager::GetLocalized(key);
  };
  if (EnumsLogic::IsSpecialistPersonality(personality)) {
    const bool isOfUse = servesOne(
        [&](int32_t player) { return model.GetSystem<SpecialistCardSystem>().CanPlaySpecialist(player, personality); });
    return isOfUse ? std::string()
                   : FillText(LanguageManager::GetLocalized("LKey_SpecialistWarning"),
                              {fmt::format("<prefab=Specialist_{}DarkBgVariant>", NameOf(personality))});
  }
  // A card whose personality is being chosen already lies on the pile.
  const int32_t lastIndex = model.Expects<SelectPersonalityE>(playerId) ? 1 : 0;
  const Entity last = model.GetSystem<DiscardedCardsSystem>().GetDiscardedCard(playerId, lastIndex);
  switch (personality) {
    case PersonalityType::Diplomat:
      return whyNothingToCopy(model, playerId, last);
    case PersonalityType::Magister: {
      const auto reason = whyNotRepeated(model, last);
      return reason.empty() ? WhyUseless(model, playerId, model.GetSystem<PersonalitiesSystem>().GetPersonalities(last))
                            : FillText(LanguageManager::GetLocalized(reason),
                                       {LocalizationHelper::GetLocalizedPersonalityName(personality)});
    }
    case PersonalityType::Senator:
    case PersonalityType::Praetor:
      return unless(
          servesOne([&](int32_t player) { return CanPayForAnyCard(model, player, !paysForPlaces(model, player)); }),
          "LKey_CantPlayCard");
    // These cards can't be played without buying a card.
    case PersonalityType::Consul:
    case PersonalityType::Proconsul:
      return unless(CanPayForAnyCard(model, playerId, true), "LKey_CantPlayCard");
    default:
      return {};
  }
}

bool RefuseIfUseless(const ReadableGame& model, int32_t playerId, Entity card) {
  const auto personalities = model.GetSystem<PersonalitiesSystem>().GetPersonalities(card);
  const std::string reason = WhyUseless(model, playerId, personalities);
  if (reason.empty()) return false;
  PopUpWindowWithMessage::Instance().Show(
      reason, {},
      {.Title = LocalizationHelper::GetLocalizedPersonalityName(personalities.front()),
       .ConfirmKey = "Core_OK",
       .TextWithIconsKey = true});
  return true;
}

std::string WarningBefore(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card) {
  const bool buildsNothing = card == std::vector{PersonalityType::Architect} && !canPayForAnyHouse(model, playerId);
  return buildsNothing ? LanguageManager::GetLocalized("LKey_OnlyMoveColonists") : WhyUseless(model, playerId, card);
}

}  // namespace game
