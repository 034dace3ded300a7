#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/model/Expected.h"

namespace game {

class ICardBankController;

/// The player buys cards from the bank. He pays for them afterwards.
class BuyCardState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  ICardBankController& bank() const;
  std::optional<BuyCardsFromBankE> purchase() const;
  bool isFromFishMarket() const;
  bool isPlaceFree() const;
  bool mayBuySelection() const;
  void setupHand() const;
  /// Shows in the storehouse what the selected cards would take from it.
  void previewPayment(const std::vector<Entity>& cards) const;
  void tellIfGameEnds() const;

  int32_t player = -1;
};

}  // namespace game
