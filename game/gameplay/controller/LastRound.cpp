#include "game/gameplay/controller/LastRound.h"

#include <fmt/format.h>

#include <utility>
#include <vector>

#include "game/gameplay/controller/PlayerColors.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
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
  const bool isOwn = triggering == model.GetCurrentPlayerId();
  std::string_view key = isOwn ? "LKey_PlayerTriggeredEndGame_2" : "LKey_PlayerTriggeredEndGame";
  std::vector<std::string> values;
  if (!isOwn) values.push_back(WithoutTags(model.GetComponentData<Name>(player).Value.View()));
  if (model.GetComponentData<TolvarineCard>(player).Reason == EndGameReason::Houses) {
    key = isOwn ? "LKey_PlayerTriggeredEndGame_3" : "LKey_PlayerTriggeredEndGame_1";
    values.push_back(GetHouseStrokePrefabName(color, IsTeamPlay(model)));
  }
  message = Translate(key, values);

  MessageParameters parameters;
  parameters.Title = Translate("LKey_LastRound");
  parameters.ConfrimButtonColor = PositiveConfrimButtonColor;
  parameters.ConfirmKey = PopUpWindow::DefaultContinueLocalizationKey;
  parameters.TextWithIconsKey = true;
  parameters.CancelButtonAvailable = false;
  parameters.Icon = fmt::format("ic_player_{}", static_cast<int32_t>(color));
  parameters.IconColor = TintOf(model, color);
  return parameters;
}

void TellOfLastRound(const ReadableGame& model, std::function<void(bool)> onConfirmed) {
  std::string message;
  const auto parameters = GetParametersForTriggerEndGamePopup(model, message);
  if (!message.empty()) PopUpWindowWithMessage::Instance().Show(message, std::move(onConfirmed), parameters);
}

}  // namespace game
