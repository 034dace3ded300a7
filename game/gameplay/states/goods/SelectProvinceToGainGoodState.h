#pragma once

#include "game/gameplay/states/goods/SelectProvinceState.h"

namespace game {

/// The input state in which the player chooses a province to gain its good. Other players gain nothing, and the
/// province can still produce later.
class SelectProvinceToGainGoodState : public SelectProvinceState {
public:
  void OnConfirmButtonClicked() override;

protected:
  void showGains() override;
};

}  // namespace game
