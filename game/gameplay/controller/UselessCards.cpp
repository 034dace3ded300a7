#include "game/gameplay/controller/UselessCards.h"

#include "game/gameplay/controller/CardPayment.h"
#include "game/rules/cards/PlayOtherPlayerDiscardedCardSystem.h"
#include "game/rules/forum/LuciusFlaviusSystem.h"

namespace game {

namespace {

bool hasCardToCopy(const ReadableGame& model, int32_t playerId) {
  return !model.GetSystem<PlayOtherPlayerDiscardedCardSystem>().GetCardsThatPlayerCanChooseFrom(playerId).empty() ||
         !model.GetSystem<LuciusFlaviusSystem>().GetLegalCardsToChooseFromFromBank(playerId).empty();
}

}  // namespace

std::string WhyUseless(const ReadableGame& model, int32_t playerId, PersonalityType personality) {
  switch (personality) {
    case PersonalityType::Diplomat:
      return hasCardToCopy(model, playerId) ? "" : "LKey_NoOpponentsCardToCopy";
    case PersonalityType::Consul:
    case PersonalityType::Proconsul:
      return CanPayForAnyCard(model, playerId, true) ? "" : "LKey_CantPlayCard";
    default:
      return {};
  }
}

}  // namespace game
