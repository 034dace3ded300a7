#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/model/Expected.h"

namespace game {

class IGoodSelectionViewController;

/// The input state in which the player exchanges goods for salt by a forum tile. If there is nothing to choose, the
/// exchange happens automatically.
class ExchangeGoodsState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::TRUE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  IGoodSelectionViewController& window() const;
  std::optional<ExchangeGoodsE> exchange() const;
  ForumTileType tile() const;

  void openChoice(const ExchangeGoodsE& offer, GoodsArray goods);
  void exchangeFor(const ExchangeGoodsE& offer, const std::vector<GoodTypeWithQuantity>& goods, bool isAutomatic);
  void refreshStorehouse();

  int32_t playerId = -1;
  /// The expected action (the decision that the rules ask for) for which the window is open. Null if it isn't open.
  Entity shownExpected;
};

}  // namespace game
