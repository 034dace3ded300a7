#pragma once

#include "game/gameplay/states/goods/TradingState.h"

namespace game {

/// The input state in which the player sells one good by the forum tile Minus Denarius, for fewer coins than usual.
class MinusDenariusState : public TradingState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::SellGoods; }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;

protected:
  void onEnter() override;
  void onExit() override;
};

}  // namespace game
