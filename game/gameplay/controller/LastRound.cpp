#include "game/gameplay/controller/LastRound.h"

#include <fmt/format.h>

#include <utility>
#include <vector>

#include "game/gameplay/controller/PlayerColors.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/GameModel.h"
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

namespace {

std::string textAbout(const ReadableGame& model, int32_t triggering) {
  const Entity player = model.GetPlayerEntityWithID(triggering);
  const PlayerColor color = model.GetSystem<PlayersSystem>().GetPlayerColor(triggering);
  const std::string name = WithoutTags(model.GetComponentData<Name>(player).Value.View());
  const bool isOwn = triggering == model.GetCurrentPlayerId();
  const bool isTeamPlay = IsTeamPlay(model);
  std::string_view key = isOwn ? "LKey_PlayerTriggeredEndGame_2" : "LKey_PlayerTriggeredEndGame";
  std::vector<std::string> values;
  if (!isOwn) values.push_back(name);
  if (model.GetComponentData<TolvarineCard>(player).Reason == EndGameReason::Houses) {
    key = isOwn ? "LKey_PlayerTriggeredEndGame_3" : "LKey_PlayerTriggeredEndGame_1";
    values.push_back(GetHouseStrokePrefabName(color, isTeamPlay));
  }
  const auto whatFollows = isTeamPlay ? "LKey_Team Play EndGame Paragraph 01" : "LKey_Tutorial_47";
  return FillText(LanguageManager::GetLocalized(key), values) + ' ' +
         LanguageManager::GetLocalized(isOwn ? whatFollows : "LKey_LastRound_1");
}

}  // namespace

void TellOfLastRound(const ReadableGame& model, std::function<void(bool)> onConfirmed) {
  const int32_t triggering = model.GetSystem<GameDataSystem>().GetPlayerIdThatTriggeredEndGame();
  if (!model.HasComponent<TolvarineCard>(model.GetPlayerEntityWithID(triggering))) return;

  const PlayerColor color = model.GetSystem<PlayersSystem>().GetPlayerColor(triggering);
  MessageParameters parameters;
  parameters.Title = LanguageManager::GetLocalized("LKey_LastRound");
  parameters.ConfrimButtonColor = PositiveConfrimButtonColor;
  parameters.ConfirmKey = PopUpWindow::DefaultContinueLocalizationKey;
  parameters.TextWithIconsKey = true;
  parameters.CancelButtonAvailable = false;
  parameters.Icon = fmt::format("ic_player_{}", static_cast<int32_t>(color));
  parameters.IconColor = TintOf(model, color);
  PopUpWindowWithMessage::Instance().Show(textAbout(model, triggering), std::move(onConfirmed), parameters);
}

}  // namespace game
