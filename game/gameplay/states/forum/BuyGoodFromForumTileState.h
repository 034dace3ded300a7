#pragma once

#include "game/gameplay/states/goods/TradingState.h"

namespace game {

/// The player buys goods by a forum tile: goods of any kind, or the tile's own kind at a lower price.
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
