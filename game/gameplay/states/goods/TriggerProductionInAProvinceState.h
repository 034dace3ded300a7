#pragma once

#include "game/gameplay/states/goods/SelectProvinceState.h"

namespace game {

/// The input state for a Prefect who lets a province produce. The player chooses the province, and sees what every
/// player would gain.
class TriggerProductionInAProvinceState : public SelectProvinceState {
public:
  void OnConfirmButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;
  ProvinceOffer offerOf(Entity province) const override;
  void showGains() override;

private:
  /// The text of the hint about the selected province. `goods` are those that the player gains there.
  std::string describe(const std::vector<GoodTypeWithQuantity>& goods) const;
};

}  // namespace game
