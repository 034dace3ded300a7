#pragma once

#include "game/gameplay/states/goods/SelectProvinceState.h"

namespace game {

/// The player chooses a province to gain its good. The province produces nothing for others, and can still produce
/// later.
class SelectProvinceToGainGoodState : public SelectProvinceState {
public:
  void OnConfirmButtonClicked() override;

protected:
  void showGains() override;
};

}  // namespace game
