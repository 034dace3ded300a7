#pragma once

#include "game/gameplay/states/cards/PlayedCardState.h"

namespace game {

/// A Magister repeats the player's last card, which needs no choice but that of what it is played for.
class PlayOwnLastPlayedCardState : public PlayedCardState {
protected:
  void onEnter() override;
};

}  // namespace game
