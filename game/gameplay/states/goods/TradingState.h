#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The base of input states in which the player buys or sells goods in the trade window.
class TradingState : public GameplayControllerState {
protected:
  /// Shows in the player's storehouse what the selected trade would change. Called when the selection in the trade
  /// window changes.
  void onSelectedGoodCountChanaged(GoodType good, int32_t goodCount, int32_t saltCount, int32_t playerId);
  /// Shows this again after a refresh of the player's panel, which removes it.
  void showTradeAgain();

  int32_t playerId = -1;
  /// The expected action (the decision that the rules ask for) for which the window is set up.
  Entity shownExpected;
};

}  // namespace game
