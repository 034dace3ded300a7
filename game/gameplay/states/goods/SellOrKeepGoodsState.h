#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The tile Claudius Pompeius: a good of a province is kept, or sold at once.
class SellOrKeepGoodsState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool decideIfCanKeep(const GoodTypeWithQuantity& good, int32_t player) const;
  void refreshStoreHouse(const GoodTypeWithQuantity& good, int32_t player);
  void answer(SellOrKeepGoodActionType choice);

  bool canKeep = true;
};

}  // namespace game
