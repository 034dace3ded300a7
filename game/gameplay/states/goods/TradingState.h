#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// A decision in the window for trades.
class TradingState : public GameplayControllerState {
protected:
  /// Shows in the player's storehouse what the trade that is being chosen would change.
  void onSelectedGoodCountChanaged(GoodType good, int32_t goodCount, int32_t saltCount, int32_t playerId);
};

}  // namespace game
