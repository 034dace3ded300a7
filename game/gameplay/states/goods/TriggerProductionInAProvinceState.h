#pragma once

#include "game/gameplay/states/goods/SelectProvinceState.h"

namespace game {

/// The input state for a played Prefect. The player chooses the province that produces, and sees what every player
/// would gain. Instead he can take the coins of all provinces that have already produced, by a click on one of them.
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
  /// The text of the hint about a selected province. `goods` are those that the player gains there.
  std::string describe(Entity province, const std::vector<GoodTypeWithQuantity>& goods) const;

  bool wantsCoins = false;
};

}  // namespace game
