#pragma once

#include "game/gameplay/states/goods/TradingState.h"

namespace game {

/// The player buys goods by a forum tile: goods of any kind, or the tile's own kind at a lower price.
class BuyGoodFromForumTileState : public TradingState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  /// Skip is offered if the player can't buy anything, because another tile has used up his coins or places since.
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

  int32_t playerId = -1;
};

}  // namespace game
