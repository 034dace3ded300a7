#pragma once

#include "game/gameplay/states/goods/SelectProvinceState.h"

namespace game {

/// The player chooses a province to gain its good. It produces nothing else, and can still produce afterwards.
class SelectProvinceToGainGoodState : public SelectProvinceState {
public:
  void OnConfirmButtonClicked() override;

protected:
  void showGains() override;
};

}  // namespace game
