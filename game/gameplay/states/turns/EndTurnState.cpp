#include "game/gameplay/states/turns/EndTurnState.h"

#include "game/catalogue/achievements/AchievementRules.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayersChoices.h"
#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/ConfirmEndTurnSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

/// The time in seconds for which the Confirm button is disabled at the beginning of this state.
constexpr double TimeToConfirm = 1.2;

/// Whether the player himself has chosen this action. Some choices also have the tag for automatic actions, so that
/// Undo undoes them together with the choice before.
bool isChoice(const ReadableGame& model, Entity action) {
  return !model.HasComponent<AutomaticActionTag>(action) || model.HasComponent<SelectActionA>(action) ||
         model.HasComponent<SelectCardFromListA>(action);
}

}  // namespace

/// In team play: whether the player had nothing to choose after his partner's card, and can't play a forum tile either.
bool EndTurnState::hadNothingToDo() const {
  // Go back from the last action to the one with which the player's own part of the turn began. The actions before it
  // are the partner's.
  for (const Entity action : gameModel().GetSystem<TimelineSystem>().GetAllDoneEntitiesUntilStartOfTurn()) {
    if (gameModel().HasComponent<StartTurnAsAPartnerA>(action)) {
      return !CanPlayAnyForumTile(gameModel(), gameModel().GetCurrentPlayerId());
    }
    if (isChoice(gameModel(), action)) return false;
  }
  return false;
}

void EndTurnState::onEnter() {
  if (isExpected<ConfirmEndTurnE>() && hadNothingToDo()) {
    EndTurn(parent());
    return decideNextState();
  }
  canEndTurn = parent().IsMainButtonPressed();
  if (!canEndTurn) {
    startRoutine(engine::Later(engine::Seconds(TimeToConfirm), [this] {
      canEndTurn = true;
      refreshMainButtons();
    }));
  }
  viewControllersManager().ArrowsController().InactiveAllArrows();
  viewControllersManager().BoardCanvas().ResetCurrentSelectedCity();
  viewControllersManager().SwitchSelectableController().SelectCards();
  RefreshState();
  viewControllersManager().HintController().Close();
  const bool isPartnerNext =
      gameModel().GetSystem<ConfirmEndTurnSystem>().IsPartnerNext(gameModel().GetCurrentPlayerId());
  const bool isOnline = gameModel().GameNetworkMode() == GameNetworkMode::Online;
  setupHint(LanguageManager::GetLocalized(isPartnerNext ? "LKey_EndTurn_Partner"
                                          : isOnline    ? "LKey_EndTurn_Online"
                                                        : "LKey_EndTurn_1"),
            "LKey_Player Panel Subcategory");
  // In online games, show the hint without a delay. If the player closed the program now, the others would have to wait
  // for him.
  if (isOnline) {
    viewControllersManager().HintController().Show();
  } else {
    viewControllersManager().HintController().ShowDelayed();
  }
}

void EndTurnState::onExit() {
  viewControllersManager().BoardCanvas().ResetCurrentSelectedCity();
  viewControllersManager().SwitchSelectableController().SelectCards();
}

bool EndTurnState::RefreshState() {
  refreshVisibleViews();
  return true;
}

ButtonInteractableResult EndTurnState::ShouldConfirmButtonBeInteractable() {
  return canEndTurn ? ButtonInteractableResult::NOT_IMPLEMENTED : ButtonInteractableResult::FALSE;
}

void EndTurnState::OnConfirmButtonClicked() {
  if (!canEndTurn) return;
  const bool isTileSelected(viewControllersManager().ForumPanelViewController().SelectedTile());
  if (isExpected<ConfirmEndTurnE>() && !isTileSelected) EndTurn(parent());
  decideNextState();
}

void EndTurnState::EndTurn(GameplayController& controller) {
  const auto& model = GameOf(controller);
  auto& windows = *controller.GetNode().FindAbove<ViewControllersManager>();
  AchievementRules::CheckEndOfTurn(model, HelperOf(controller).GetLocalPlayerId());
  controller.CloseAllWindows();
  if (controller.MakeMove(ConfirmEndTurnA(), model.GetCurrentPlayerId()) != ActionStatus::OK) return;
  FxSingleton_core::Instance().PlayFx(SoundType::ConfirmTurn);
  windows.HintController().Close();
  windows.YourTurnWindow().ResetLastPlayer();
}

}  // namespace game
