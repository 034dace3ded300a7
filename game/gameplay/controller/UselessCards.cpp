#include "game/gameplay/controller/UselessCards.h"

#include "game/gameplay/controller/CardPayment.h"
#include "game/rules/cards/PlayOtherPlayerDiscardedCardSystem.h"
#include "game/rules/forum/LuciusFlaviusSystem.h"

namespace game {

bool LeadsNowhere(const GameModel& model, int32_t playerId, PersonalityType personality) {
  switch (personality) {
    case PersonalityType::Diplomat:
      return model.GetSystem<PlayOtherPlayerDiscardedCardSystem>().GetCardsThatPlayerCanChooseFrom(playerId).empty() &&
             model.GetSystem<LuciusFlaviusSystem>().GetLegalCardsToChooseFromFromBank(playerId).empty();
    case PersonalityType::Consul:
    case PersonalityType::Proconsul:
      return !CanPayForAnyCard(model, playerId, true);
    default:
      return false;
  }
}

}  // namespace game
