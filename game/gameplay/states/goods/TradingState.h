#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The base of input states in which the player buys or sells goods in the trade window.
class TradingState : public GameplayControllerState {
protected:
  /// Called when the selection in the trade window changes. Shows in the player's storehouse what the trade would
  /// change.
  void onSelectedGoodCountChanaged(GoodType good, int32_t goodCount, int32_t saltCount, int32_t playerId);
};

}  // namespace game
