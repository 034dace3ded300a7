#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state in which the player decides whether he keeps a good from a province or sells it at once. The forum
/// tile Claudius Pompeius allows that.
class SellOrKeepGoodsState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::GainGoods; }

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool decideIfCanKeep(const GoodTypeWithQuantity& good, int32_t player) const;
  void refreshStoreHouse(const GoodTypeWithQuantity& good, int32_t player);
  void answer(SellOrKeepGoodActionType choice);

  bool canKeep = true;
};

}  // namespace game
