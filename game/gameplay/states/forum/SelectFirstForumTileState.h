#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state at the beginning of a game with forum tiles: the player chooses one of the tiles that are offered to
/// him.
class SelectFirstForumTileState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  engine::ComponentType expected() const;
  bool isExpected() const;
  void refreshButtons();

  /// The expected action (the decision that the rules ask for) for which the window is open. Null if it isn't open.
  Entity shownExpected;
};

}  // namespace game
