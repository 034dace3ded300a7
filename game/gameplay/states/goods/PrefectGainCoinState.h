#pragma once

#include "game/gameplay/states/goods/PrefectActionState.h"

namespace game {

/// The input state for a Prefect who collects the coins of all provinces that have produced. The player has nothing to
/// choose: he sees the coins and confirms.
class PrefectGainCoinState : public PrefectActionState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ButtonInteractableResult::TRUE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::GainCoins; }
  void OnConfirmButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;
  std::vector<Entity> findProvinces() const override;
  ProvinceOffer offerOf(Entity) const override { return ProvinceOffer::Coins; }

private:
  void showGains();
  void lookAtProvinces();
};

}  // namespace game
