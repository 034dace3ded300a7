#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// A Tribune has brought back enough cards: the player may take a tile of the forum.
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
