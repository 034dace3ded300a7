#include "game/gameplay/ai/AIHelper.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"
#include "game/gameplay/controller/board/IColonistsController.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"

namespace game {

void GameplayController::RefreshVisibleViews() {
  windows->PlayersPanelController().Refresh();
  windows->CurrentPlayerPanelController().Refresh();
  for (const auto& view : windows->VisibleViews()) {
    if (view) view->Refresh();
  }
  windows->BoardCanvas().RequestRefresh();
  windows->ColonistsController().Refresh(false);
  RefreshMainButtons();
  windows->ForumPanelViewController().Refresh();
}

void GameplayController::RefreshMainButtons() {
  RefreshSkipButtonVisibility();
  RefreshBackAndConfirmButtonsInteractability();
  RefreshConfirmButtonIconType();
}

bool GameplayController::canPlayForumTile(int32_t playerId, Entity tile) const {
  // No forum tile can be played during a replay.
  if (proceedingReplay) return false;
  const auto* tiles = model->ForumTilesSystem();
  return tiles && tiles->CanPlayerPlayThisForumTileNow(
                      playerId, model->GetComponentData<ForumTile>(tile).ForumTileType) == ActionStatus::OK;
}

void GameplayController::RefreshBackAndConfirmButtonsInteractability() {
  using Answer = ButtonInteractableResult;
  Answer back{};
  Answer confirm{};
  const Entity tile = windows->ForumPanelViewController().SelectedTile();
  if (state && tile && !state->IsEndOfGame()) {
    const int32_t player = helper().GetLastLocalAndHumanOrReplayRequester();
    confirm = ToButtonResult(player == model->GetCurrentPlayerId() && canPlayForumTile(player, tile));
  } else if (state) {
    // Both buttons bring a window back that was closed or minimised.
    back = isWindowAway() ? Answer::TRUE : state->ShouldBackButtonBeInteractable();
    confirm = isWindowAway() ? Answer::TRUE : state->ShouldConfirmButtonBeInteractable();
  }
  if (back == Answer::NOT_IMPLEMENTED) back = ToButtonResult(CanUndoLastDoneAction(-1));
  if (confirm == Answer::NOT_IMPLEMENTED) {
    confirm = ToButtonResult(
        IsOneOf<ConfirmEndTurnE, TriggerGainCoinsFromProvincesE>(model->GetCurrentExpectedComponentType(-1)));
  }
  windows->CurrentPlayerPanelController().SetBackButtonInteractable(back == Answer::TRUE);
  // The hint bar may still say why there was nothing to undo.
  if (back == Answer::TRUE) windows->HintController().EndExplanation();
  // While the tutorial shows a text, Confirm can't be used, so it looks disabled.
  if (doesTutorialOwnButtons()) confirm = Answer::FALSE;
  windows->CurrentPlayerPanelController().SetConfirmButtonInteractable(confirm == Answer::TRUE);
}

void GameplayController::RefreshConfirmButtonIconType() {
  const auto type = confirmButtonType();
  windows->CurrentPlayerPanelController().SetConfirmButtonStateIcon(type);
  windows->CurrentPlayerPanelController().SetConfirmButtonTooltip(
      type, state ? state->WhatTooltipTextShouldConfirmButtonShow() : std::string());
}

ConfirmButtonType GameplayController::confirmButtonType() const {
  if (const auto waiting = waitingButtonType()) return *waiting;
  if (!state) return ConfirmButtonType::NoType;
  const Entity tile = windows->ForumPanelViewController().SelectedTile();
  if (!tile && isWindowAway() && !state->IsEndOfGame()) return ConfirmButtonType::Maximize;
  if (!tile || state->IsEndOfGame()) return state->WhatIconTypeShouldConfirmButtonShow();
  return canPlayForumTile(model->GetCurrentPlayerId(), tile) ? ConfirmButtonType::PlayForum
                                                             : ConfirmButtonType::SelectForum;
}

/// The icon of the Confirm button while the player waits for others. nullopt if he has to decide himself, or if the
/// game is ending for all players.
std::optional<ConfirmButtonType> GameplayController::waitingButtonType() const {
  if (proceedingReplay) return ConfirmButtonType::Skip;
  const int32_t local = helper().GetLocalPlayerId();
  if (local != -1 && model->GetExpected(local)) return {};
  if (IsOneOf<EndGameFlagE, ConvertAllGoodsToCoinsE>(model->GetCurrentExpectedComponentType(-1))) return {};
  const bool isBusy = proceedingOpponent || !turnsToProceed.empty() || aiHelper->AiThreadRunning();
  return isBusy ? ConfirmButtonType::WaitWithAnimation : ConfirmButtonType::WaitWithNoAnimation;
}

void GameplayController::RefreshSkipButtonVisibility() {
  auto answer = ButtonInteractableResult::FALSE;
  if (state && !windows->ForumPanelViewController().SelectedTile()) {
    answer = state->ShouldSkipButtonBeVisible();
    if (answer == ButtonInteractableResult::NOT_IMPLEMENTED) {
      answer = ToButtonResult(model->CanCurrentExpectedBeSkipped(model->GetCurrentPlayerId()));
    }
  }
  windows->CurrentPlayerPanelController().SetSkipButtonVisible(answer == ButtonInteractableResult::TRUE);
}

}  // namespace game
