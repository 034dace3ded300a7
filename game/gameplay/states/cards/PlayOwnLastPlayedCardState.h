#pragma once

#include "game/gameplay/states/cards/PlayedCardState.h"

namespace game {

/// A Magister repeats the player's last card. The player only chooses the personality or the action for which it's
/// played.
class PlayOwnLastPlayedCardState : public PlayedCardState {
protected:
  void onEnter() override;
};

}  // namespace game
