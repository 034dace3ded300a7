#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The base of input states that use the trade window.
class TradingState : public GameplayControllerState {
protected:
  /// Shows in the player's storehouse what the selected trade would change.
  void onSelectedGoodCountChanaged(GoodType good, int32_t goodCount, int32_t saltCount, int32_t playerId);
};

}  // namespace game
