#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

class ISelectSingleGoodWindow;

/// The input state in which the player chooses one of several goods to pay. He only has to choose if he has more than
/// one of them.
class SelectGoodFromListToPayState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::SellGoods; }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;

  /// The good that is paid automatically: the only one of `goods` that the player has, or SALT if he has none of them
  /// but salt. NONE if he has to choose, or if he can't pay at all.
  static GoodType GetAutomaticGoodToPay(const ReadableGame& model, const std::vector<GoodType>& goods,
                                        int32_t playerId);

protected:
  void onEnter() override;
  void onExit() override;

private:
  ISelectSingleGoodWindow& window() const;
  void pay(GoodType good, bool automatic);
  void onSelectionChanged();

  int32_t player = -1;
  Entity shownExpected;
};

}  // namespace game
