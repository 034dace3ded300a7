#include "game/gameplay/controller/UselessCards.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/foundation/EnumNames.h"
#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/SpecialistCardSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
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

std::string whyNoSpecialist(const ReadableGame& model, int32_t playerId, PersonalityType specialist) {
  const auto canPlay = [&](int32_t player) {
    return model.GetSystem<SpecialistCardSystem>().CanPlaySpecialist(player, specialist);
  };
  const int32_t partner = whoPlaysAlong(model, playerId);
  if (canPlay(playerId) || (partner != -1 && canPlay(partner))) return {};
  return Translate("LKey_SpecialistWarning", {fmt::format("<prefab=Specialist_{}DarkBgVariant>", NameOf(specialist))});
}

std::string whyNoMagister(const ReadableGame& model, int32_t playerId) {
  constexpr PersonalityType NeverRepeated[] = {PersonalityType::Tribune, PersonalityType::Senator,
                                               PersonalityType::Magister};
  const Entity last = model.GetLastPlayedCard(playerId);
  const auto repeated = model.GetSystem<PersonalitiesSystem>().GetFirstPersonality(last);
  if (last && std::ranges::count(NeverRepeated, repeated) == 0) return {};
  return Translate(last ? "LKey_MagisterCantCopy" : "LKey_DiplomatNoCardToCopy",
                   {LocalizationHelper::GetLocalizedPersonalityName(PersonalityType::Magister)});
}

}  // namespace

std::string WhyUseless(const ReadableGame& model, int32_t playerId, const std::vector<PersonalityType>& card) {
  if (card.size() != 1) return {};
  if (EnumsLogic::IsSpecialistPersonality(card.front())) return whyNoSpecialist(model, playerId, card.front());
  return card.front() == PersonalityType::Magister ? whyNoMagister(model, playerId) : "";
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

}  // namespace game
