#include <fmt/format.h>

#include <algorithm>

#include "game/catalogue/maps/MapDataHelper.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/IProvinceView.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/services/IChatAndNotificationsController.h"
#include "game/gameplay/controller/windows/IBuyColonistPopup.h"
#include "game/gameplay/controller/windows/IGoodSelectionViewController.h"
#include "game/gameplay/controller/windows/ISellGoodsFromExpectedGainGoodsController.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"
#include "game/rules/goods/SelectRomanCastleToGetGoodFromSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

/// The player looks at the board while these are open.
bool leavesBoardMovable(const ViewController& window) {
  return dynamic_cast<const ISellGoodsFromExpectedGainGoodsController*>(&window) ||
         dynamic_cast<const IGoodSelectionViewController*>(&window) || dynamic_cast<const IBuyColonistPopup*>(&window);
}

}  // namespace

MapViewType GameplayHelper::MapViewType() {
  if (mapViewType == game::MapViewType::none) {
    mapViewType =
        GlobalPrefs_core::Instance().Enable3DView.Get() ? game::MapViewType::view3D : game::MapViewType::view2D;
  }
  return mapViewType;
}

bool GameplayHelper::ShouldBeCameraMoveLocked() const {
  if (!windows) return false;
  const ViewController* window = windows->CurrentActiveViewController();
  if (window && window->State() == ViewState::OPENED && !leavesBoardMovable(*window)) return true;
  if (windows->IsCovered()) return true;

  const auto& input = PadlinkDozezInputManager::Instance();
  if (input.CurrentControllType() != ControllType::CONTROLLER || !input.GamepadMapCursorController) return false;
  const auto area = windows->SwitchSelectableController().CurrentArea();
  return area == SelectableArea::LeftPanel || area == SelectableArea::ChatPanel;
}

bool GameplayHelper::IsKeyboardFocusedAtInput() const {
  return windows && (windows->ChatAndNotificationsController().IsKeyboardFocusedAtChat() ||
                     windows->PlayersCardsPanel().IsCardDetailsPanelVisible());
}

std::vector<glm::vec3> GameplayHelper::GetProvinceBounds(Entity province) const {
  return windows ? windows->BoardView().GetProvinceViewByEntity(province).Bounds() : std::vector<glm::vec3>();
}

MapData GameplayHelper::GetCurrentMap() const {
  return MapDataHelper::GetMap(model.MapName());
}

bool GameplayHelper::CurrentMapHasRulesModification() const {
  return GetCurrentMap().RulesModification == RulesModification::Yes;
}

bool GameplayHelper::IsDuringArchitectAction() const {
  const auto type = model.GetCurrentExpectedComponentType(GetLocalPlayerId());
  return isExpected<TriggerMoveColonistsE>(type) || isExpected<MoveColonistsE>(type) ||
         isExpected<ConfirmColonistsMovementE>(type) || isExpected<BuildHousesE>(type);
}

bool GameplayHelper::CanLocalPlayerGetAnyGoodFromRomanCastle() const {
  const int32_t player = GetLocalPlayerId();
  const auto type = model.GetCurrentExpectedComponentType(player);
  return (isExpected<BuyColonistE>(type) || isExpected<ConfirmBuyColonistE>(type) ||
          isExpected<ConfirmEndTurnE>(type)) &&
         model.GetSystem<SelectRomanCastleToGetGoodFromSystem>().CanSelectRomanCastleActionBeDoneNow(player);
}

int32_t GameplayHelper::HowManyColonistsPlayerHasLeft(int32_t playerId) const {
  const Entity storehouse = model.GetStorehouseEntityWithPlayerID(playerId);
  return storehouse ? model.GetComponentData<ColonistsCount>(storehouse).GetTotalCount() : 0;
}

bool GameplayHelper::CanPlayerChooseAction(int32_t playerId, engine::ComponentType expected) const {
  if (isExpected<TriggerProductionInAProvinceE>(expected)) {
    return !model.GetSystem<ProvincesSystem>().GetAllActiveProvinces().empty();
  }
  if (isExpected<TriggerGainCoinsFromProvincesE>(expected)) {
    return EnumsLogic::IsAnyFishMarketEnabled(model.GetRules().ruleVariantFishMarket) ||
           model.GetSystem<TriggerGainCoinsFromProvincesSystem>().GetCoinsToGain() != 0;
  }
  return !isExpected<BuyColonistE>(expected) || HowManyColonistsPlayerHasLeft(playerId) != 0;
}

PersonalityType GameplayHelper::GetLastPlayedCardPersonality(int32_t playerId) const {
  const Entity action = model.GetSystem<TimelineSystem>().GetLastDoneActionWithComponent<SelectCardFromListA>(playerId);
  if (!action) return PersonalityType::NoType;
  const auto personalities =
      model.GetBetterList<Personality>(model.GetComponentData<SelectCardFromListA>(action).SelectedCard);
  return personalities.empty() ? PersonalityType::NoType : personalities.front().PersonalityType;
}

std::string GameplayHelper::GetHouseStrokePrefabName(PlayerColor color, bool isTeamplay) {
  return FigureInText("HouseStroke", color, isTeamplay);
}

MessageParameters GameplayHelper::GetParametersForTriggerEndGamePopup(std::string& message) const {
  message.clear();
  const int32_t triggering = model.GetSystem<GameDataSystem>().GetPlayerIdThatTriggeredEndGame();
  const Entity player = model.GetPlayerEntityWithID(triggering);
  if (!model.HasComponent<TolvarineCard>(player)) return {};

  const PlayerColor color = GetPlayerColor(triggering);
  const std::string name = WithoutTags(model.GetComponentData<Name>(player).Value.View());
  const bool isOwn = triggering == model.GetCurrentPlayerId();
  const bool isTeamPlay = IsTeamPlay(model);
  const auto say = [&](std::string_view key, const std::vector<std::string>& values) {
    message = FillText(LanguageManager::GetLocalized(key), values);
  };
  if (model.GetComponentData<TolvarineCard>(player).Reason == EndGameReason::Houses) {
    const auto house = GetHouseStrokePrefabName(color, isTeamPlay);
    isOwn ? say("LKey_PlayerTriggeredEndGame_3", {house}) : say("LKey_PlayerTriggeredEndGame_1", {name, house});
  } else {
    isOwn ? say("LKey_PlayerTriggeredEndGame_2", {}) : say("LKey_PlayerTriggeredEndGame", {name});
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
