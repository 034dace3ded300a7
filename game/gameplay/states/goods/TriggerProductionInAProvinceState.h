#pragma once

#include "game/gameplay/states/goods/SelectProvinceState.h"

namespace game {

/// The Prefect: the player chooses the province that produces, and sees what it brings to everybody. Those that have
/// produced show coins: each of them stands for all coins.
class TriggerProductionInAProvinceState : public SelectProvinceState {
public:
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  bool Undo() override;
  void LeaveChoiceOpen() override;

protected:
  void onEnter() override;
  void onExit() override;
  std::vector<Entity> findCitiesToSee(Entity province) const override;
  void showGains() override;
  std::vector<Entity> findProvincesWithCoins() const override;
  void chooseCoins() override { wantCoins(!wantsCoins); }

private:
  void pointAtLargestGain();
  bool canCollectCoins() const;
  void wantCoins(bool wanted);
  void collectCoins();
  /// For the hint.
  std::string describe(Entity province, const std::vector<GoodTypeWithQuantity>& goods) const;

  bool wantsCoins = false;
};

}  // namespace game
