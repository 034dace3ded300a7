#pragma once

#include "game/gameplay/states/goods/TradingState.h"

namespace game {

/// A forum tile sells goods: of any kind, or one of its own for less.
class BuyGoodFromForumTileState : public TradingState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::GainGoods; }
  void OnConfirmButtonClicked() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  int32_t playerId = -1;
};

}  // namespace game
