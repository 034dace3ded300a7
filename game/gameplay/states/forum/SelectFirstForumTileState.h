#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The decision that a game with forum tiles begins with: the player keeps one of those that are offered to him.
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
};

}  // namespace game
