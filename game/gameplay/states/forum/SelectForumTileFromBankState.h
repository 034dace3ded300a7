#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state in which the player takes a forum tile. He can do that if his Tribune has returned enough cards to
/// the hand.
class SelectForumTileFromBankState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::TRUE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool isExpected() const;
  bool hasSelection() const;
  ActionStatus take(Entity tile, bool skipped);
};

}  // namespace game
