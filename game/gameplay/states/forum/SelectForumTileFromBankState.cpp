/*
 * Lets the current player take a forum tile from the bank window or decline to. RefreshState
 * configures the window from the expected action, and a selection there updates the Confirm button
 * and its icon. Both answers go through take and lead to the next state if the rules accept them;
 * leaving returns the window to browsing.
 */
#include "game/gameplay/states/forum/SelectForumTileFromBankState.h"

#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/IForumBankController.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/FillText.h"

namespace game {

bool SelectForumTileFromBankState::isExpected() const {
  return gameModel().Expects<SelectForumTileFromBankE>(-1);
}

bool SelectForumTileFromBankState::hasSelection() const {
  return viewControllersManager().Get<IForumBankController>().CurrentSelectedForumTile() != ForumTileType::NoType;
}

void SelectForumTileFromBankState::onEnter() {
  listen(viewControllersManager().Get<IForumBankController>().OnForumTileSelected, [this](ForumTileType) {
    refreshBackAndConfirmButtonsInteractability();
    refreshConfirmButtonIconType();
  });
  setupHint(Translate("LKey_TakeForumTile"), "LKey_ForumTiles Acquistion Subcategory");
  viewControllersManager().SwitchSelectableController().SelectWindow();
  RefreshState();
}

bool SelectForumTileFromBankState::RefreshState() {
  // Without the matching decision the bank stays as it is, and false tells the caller that nothing
  // was shown.
  if (!isExpected()) {
    refreshVisibleViews();
    return false;
  }
  const Entity expected = gameModel().GetExpected(gameModel().GetCurrentPlayerId());
  auto& bank = viewControllersManager().Get<IForumBankController>();
  bank.SetVisitType(ForumBankVisitType::Tribune);
  // The count is an optional component of the expected action: a value of 3 is passed on as 3, and
  // a missing component counts as 0.
  bank.SetDiscardedCardsCount(gameModel().HasComponent<DiscardedCardsCount>(expected)
                                  ? gameModel().GetComponentData<DiscardedCardsCount>(expected).Value
                                  : 0);
  // The limit on the tiles that can be picked comes from the expected action, so it must be set
  // again for each decision.
  bank.RefreshPickableTiles(gameModel().GetComponentData<SelectForumTileFromBankE>(expected).MaxPermittedIndex);
  bank.RequestOpening();
  bank.Refresh();
  refreshVisibleViews();
  return true;
}

ButtonInteractableResult SelectForumTileFromBankState::ShouldConfirmButtonBeInteractable() {
  // An unselected tile disables the button with FALSE, while a missing decision yields
  // NOT_IMPLEMENTED.
  return isExpected() ? ToButtonResult(hasSelection()) : ButtonInteractableResult::NOT_IMPLEMENTED;
}

ConfirmButtonType SelectForumTileFromBankState::WhatIconTypeShouldConfirmButtonShow() {
  if (!isExpected()) return ConfirmButtonType::NoType;
  return hasSelection() ? ConfirmButtonType::TakeForum : ConfirmButtonType::SelectForum;
}

ViewController* SelectForumTileFromBankState::WhichViewControllerShouldBeActiveNow() {
  return isExpected() ? viewControllersManager().Find<IForumBankController>() : nullptr;
}

ActionStatus SelectForumTileFromBankState::take(Entity tile, bool skipped) {
  return makeMove(SelectForumTileFromBankA{tile}, gameModel().GetCurrentPlayerId(), {.Skipped = skipped});
}

void SelectForumTileFromBankState::OnConfirmButtonClicked() {
  if (!isExpected() || !hasSelection()) return;
  const auto type = viewControllersManager().Get<IForumBankController>().CurrentSelectedForumTile();
  // The window reports a type, but the move needs the tile's entity, which is looked up in the
  // bank.
  const Entity tile = gameModel().ForumTilesSystem()->GetForumTileEntityFromBankWithType(type);
  if (take(tile, false) == ActionStatus::OK) decideNextState();
}

void SelectForumTileFromBankState::OnSkipButtonClicked() {
  // Skipping sends an empty entity with the Skipped flag. If the rules refuse it, the state stays
  // active.
  if (!isExpected() || take({}, true) != ActionStatus::OK) return;
  refreshVisibleViews();
  decideNextState();
}

void SelectForumTileFromBankState::onExit() {
  auto& bank = viewControllersManager().Get<IForumBankController>();
  // Without this reset the window would keep the Tribune visit type that RefreshState has set.
  bank.SetVisitType(ForumBankVisitType::Browsing);
  bank.Close(true);
}

}  // namespace game
