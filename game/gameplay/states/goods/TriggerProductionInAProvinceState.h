#pragma once

#include "game/gameplay/states/goods/SelectProvinceState.h"

namespace game {

/// The Prefect: the player chooses the province that produces, and sees what it brings to everybody.
class TriggerProductionInAProvinceState : public SelectProvinceState {
public:
  void OnConfirmButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;
  std::vector<Entity> findCitiesToSee(Entity province) const override;
  void showGains() override;

private:
  void pointAtLargestGain();
  /// For the hint.
  std::string describe(Entity province, const std::vector<GoodTypeWithQuantity>& goods) const;
};

}  // namespace game
