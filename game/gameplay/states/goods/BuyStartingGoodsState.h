#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// Where players start with coins in place of goods, each buys his goods before his first turn.
class BuyStartingGoodsState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldBackButtonBeInteractable() override { return ButtonInteractableResult::FALSE; }
  ButtonInteractableResult ShouldSkipButtonBeVisible() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::GainGoods; }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  void refreshStorehouse();

  int32_t playerId = -1;
};

}  // namespace game
