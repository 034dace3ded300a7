#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The tile that sells one good for less.
class MinusDenariusState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::SellGoods; }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  int32_t playerId = -1;
};

}  // namespace game
