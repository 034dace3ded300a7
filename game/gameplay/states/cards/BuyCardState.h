#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/model/Expected.h"

namespace game {

class ICardBankController;

/// The input state in which the player selects cards of the bank and buys them. He pays for them in the next decision.
class BuyCardState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;
  bool Undo() override;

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
  /// Shows in the storehouse which goods the player would have to pay for the selected cards.
  void previewPayment(const std::vector<Entity>& cards) const;
  void tellIfGameEnds() const;

  int32_t player = -1;
};

}  // namespace game
