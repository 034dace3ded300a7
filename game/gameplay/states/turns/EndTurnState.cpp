#include "game/gameplay/states/turns/EndTurnState.h"

#include "game/catalogue/achievements/AchievementRules.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayersChoices.h"
#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"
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

/// Seconds for which the Confirm button is disabled after the last step.
constexpr double TimeToConfirm = 1.2;

/// Whether the player has chosen this action himself. Some choices also have the tag for automatic actions, so that
/// they are undone together with the choice before.
bool isChoice(const ReadableGame& model, Entity action) {
  return !model.HasComponent<AutomaticActionTag>(action) || model.HasComponent<SelectActionA>(action) ||
         model.HasComponent<SelectCardFromListA>(action);
}

}  // namespace

/// Whether all actions of the player's turn after his partner's card were automatic, and he can't play a forum tile
/// either.
bool EndTurnState::hadNothingToDo() const {
  // The actions before this one are those of the partner, who has chosen the card.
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
    endTurn();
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
  // Online the hint appears without a delay, because the others would wait if the player closed the program now.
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
  AchievementRules::CheckEndOfTurn(gameModel(), helper().GetLocalPlayerId());
  const auto expected = gameModel().GetCurrentExpectedComponentType(gameModel().GetCurrentPlayerId());
  if (IsOneOf<ConfirmEndTurnE>(expected)) endTurn();
  decideNextState();
}

void EndTurnState::endTurn() {
  parent().CloseAllWindows();
  const auto status = makeMove(ConfirmEndTurnA(), gameModel().GetCurrentPlayerId());
  if (status != ActionStatus::OK) return;
  FxSingleton_core::Instance().PlayFx(SoundType::ConfirmTurn);
  viewControllersManager().HintController().Close();
  viewControllersManager().YourTurnWindow().ResetLastPlayer();
}

}  // namespace game
