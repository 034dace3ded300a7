#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state in which the player buys goods before his first turn. This only happens in games where players start
/// with coins in place of goods.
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
