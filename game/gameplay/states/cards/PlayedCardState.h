#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// A decision that belongs to a card which was just played.
class PlayedCardState : public GameplayControllerState {
public:
  bool AsksWhatCardIsPlayedFor() const override { return true; }

protected:
  /// Answers the hand when it asks what the card is played for.
  void listenToHand();
  /// Chooses the only personality of a card. For the rest the hand asks the player; without a question the next
  /// decision follows.
  void chooseWhatFor();
};

}  // namespace game
