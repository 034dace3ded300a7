#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The base of input states for a card that was just played, and that still needs choices of the player.
class PlayedCardState : public GameplayControllerState {
public:
  bool AsksWhatCardIsPlayedFor() const override { return true; }

protected:
  /// Subscribes to the menu of the hand, and makes a move when the player chooses a personality or an action there.
  void listenToHand();
  /// Opens the menu of the hand, in which the player chooses what the card does. Choices with only one possibility are
  /// made automatically; if nothing is left to choose, the next decision follows.
  void chooseWhatFor();
};

}  // namespace game
