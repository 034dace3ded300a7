#include "game/gameplay/controller/PlayersChoices.h"

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"
#include "game/rules/goods/SelectRomanCastleToGetGoodFromSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

bool IsDuringArchitectAction(const ReadableGame& model, int32_t playerId) {
  const auto type = model.GetCurrentExpectedComponentType(playerId);
  return IsOneOf<TriggerMoveColonistsE, MoveColonistsE, ConfirmColonistsMovementE, BuildHousesE>(type);
}

bool CanLocalPlayerGetAnyGoodFromRomanCastle(const ReadableGame& model, int32_t playerId) {
  const auto type = model.GetCurrentExpectedComponentType(playerId);
  return IsOneOf<BuyColonistE, ConfirmBuyColonistE, ConfirmEndTurnE>(type) &&
         model.GetSystem<SelectRomanCastleToGetGoodFromSystem>().CanSelectRomanCastleActionBeDoneNow(playerId);
}

int32_t HowManyColonistsPlayerHasLeft(const ReadableGame& model, int32_t playerId) {
  const Entity storehouse = model.GetStorehouseEntityWithPlayerID(playerId);
  return storehouse ? model.GetComponentData<ColonistsCount>(storehouse).GetTotalCount() : 0;
}

bool CanPlayerChooseAction(const ReadableGame& model, int32_t playerId, engine::ComponentType expected) {
  if (IsOneOf<TriggerProductionInAProvinceE>(expected)) {
    return !model.GetSystem<ProvincesSystem>().GetAllActiveProvinces().empty();
  }
  if (IsOneOf<TriggerGainCoinsFromProvincesE>(expected)) {
    return EnumsLogic::IsAnyFishMarketEnabled(model.GetRules().ruleVariantFishMarket) ||
           model.GetSystem<TriggerGainCoinsFromProvincesSystem>().GetCoinsToGain() != 0;
  }
  return !IsOneOf<BuyColonistE>(expected) || HowManyColonistsPlayerHasLeft(model, playerId) != 0;
}

PersonalityType GetLastPlayedCardPersonality(const ReadableGame& model, int32_t playerId) {
  const Entity action = model.GetSystem<TimelineSystem>().GetLastDoneActionWithComponent<SelectCardFromListA>(playerId);
  if (!action) return PersonalityType::NoType;
  return model.GetSystem<PersonalitiesSystem>().GetFirstPersonality(
      model.GetComponentData<SelectCardFromListA>(action).SelectedCard);
}

}  // namespace game
