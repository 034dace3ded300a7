#pragma once

#include "game/gameplay/states/cards/PlayedCardState.h"

namespace game {

/// The input state for a played Magister, who repeats the player's last card. The player only chooses the personality
/// or the action of that card.
class PlayOwnLastPlayedCardState : public PlayedCardState {
public:
  bool Undo() override { return PlayedCardState::Undo() || undoPlayedCard(); }

protected:
  void onEnter() override;
};

}  // namespace game
