#include "game/gameplay/states/cards/PlayOwnLastPlayedCardState.h"

#include "game/rules/model/Expected.h"

namespace game {

void PlayOwnLastPlayedCardState::onEnter() {
  listenToHand();
  const int32_t player = gameModel().GetCurrentPlayerId();
  if (makeMove(PlayOwnLastPlayedCardA(), player) == ActionStatus::OK) return chooseWhatFor();
  // There is no card to repeat, so undo the choice of the Magister.
  parent().UndoLastChoice(-1);
  decideNextState();
}

}  // namespace game
