#include "game/gameplay/controller/LastRound.h"

#include <fmt/format.h>

#include "game/gameplay/controller/PlayerColors.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

bool CheckIfLastTurnTiggeredByThisAction(const ReadableGame& model, EndGameReason reason, int32_t currentPlayerId) {
  if (model.GetSystem<GameDataSystem>().GetPlayerIdThatTriggeredEndGame() != currentPlayerId) return false;
  switch (reason) {
    case EndGameReason::Houses:
      return model.GetComponentData<UnbuiltHouses>(model.GetPlayerEntityWithID(currentPlayerId)).Value < 1;
    case EndGameReason::Cards:
      return model.GetSystem<CardBankSystem>().GetAllCardsFromBank(true).empty();
    default:
      return false;
  }
}

std::string GetHouseStrokePrefabName(PlayerColor color, bool isTeamplay) {
  return FigureInText("HouseStroke", color, isTeamplay);
}

MessageParameters GetParametersForTriggerEndGamePopup(const ReadableGame& model, std::string& message) {
  message.clear();
  const int32_t triggering = model.GetSystem<GameDataSystem>().GetPlayerIdThatTriggeredEndGame();
  const Entity player = model.GetPlayerEntityWithID(triggering);
  if (!model.HasComponent<TolvarineCard>(player)) return {};

  const PlayerColor color = model.GetSystem<PlayersSystem>().GetPlayerColor(triggering);
  const std::string name = WithoutTags(model.GetComponentData<Name>(player).Value.View());
  const bool isOwn = triggering == model.GetCurrentPlayerId();
  const bool isTeamPlay = IsTeamPlay(model);
  const auto say = [&](std::string_view key, const std::vector<std::string>& values) {
    message = FillText(LanguageManager::GetLocalized(key), values);
  };
  if (model.GetComponentData<TolvarineCard>(player).Reason == EndGameReason::Houses) {
    const auto house = GetHouseStrokePrefabName(color, isTeamPlay);
    if (isOwn) {
      say("LKey_PlayerTriggeredEndGame_3", {house});
    } else {
      say("LKey_PlayerTriggeredEndGame_1", {name, house});
    }
  } else if (isOwn) {
    say("LKey_PlayerTriggeredEndGame_2", {});
  } else {
    say("LKey_PlayerTriggeredEndGame", {name});
  }
  const auto whatFollows = isTeamPlay ? "LKey_Team Play EndGame Paragraph 01" : "LKey_Tutorial_47";
  message += ' ' + LanguageManager::GetLocalized(isOwn ? whatFollows : "LKey_LastRound_1");

  MessageParameters parameters;
  parameters.Title = LanguageManager::GetLocalized("LKey_LastRound");
  parameters.ConfrimButtonColor = PositiveConfrimButtonColor;
  parameters.ConfirmKey = PopUpWindow::DefaultContinueLocalizationKey;
  parameters.TextWithIconsKey = true;
  parameters.CancelButtonAvailable = false;
  parameters.Icon = fmt::format("ic_player_{}", static_cast<int32_t>(color));
  parameters.IconColor = TintOf(model, color);
  return parameters;
}

}  // namespace game
