#pragma once

#include "game/gameplay/states/goods/TradingState.h"

namespace game {

/// The input state in which the player buys goods by a forum tile. The tile Adventus Arcadius allows any kind of good.
/// The tile Quintus only allows one kind, at a lower price.
class BuyGoodFromForumTileState : public TradingState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  /// Returns TRUE only if the player can't buy anything, because he has spent his coins or filled his storehouse by
  /// another tile meanwhile.
  ButtonInteractableResult ShouldSkipButtonBeVisible() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::GainGoods; }
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  void buy(GoodType good, int32_t quantity);
};

}  // namespace game
