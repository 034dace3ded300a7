#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The base of input states for a card that was just played.
class PlayedCardState : public GameplayControllerState {
public:
  bool AsksWhatCardIsPlayedFor() const override { return true; }

protected:
  /// Handles the personality and the action that the player chooses in the menu of the hand.
  void listenToHand();
  /// Chooses the personality if the card has only one. If something else has to be chosen, the hand opens its menu for
  /// the player. Otherwise the next decision follows.
  void chooseWhatFor();
};

}  // namespace game
