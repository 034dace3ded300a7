#include "game/gameplay/states/cards/PlayOwnLastPlayedCardState.h"

#include "game/rules/model/Expected.h"
#include "game/rules/timeline/ConfirmEndTurnSystem.h"

namespace game {

void PlayOwnLastPlayedCardState::onEnter() {
  listenToHand();
  if (repeatLastCard()) return chooseWhatFor();
  const int32_t player = gameModel().GetCurrentPlayerId();
  // There is no card to repeat. A player who carries out his partner's card can't undo that, so he skips the action.
  if (gameModel().GetSystem<ConfirmEndTurnSystem>().HasPlayedAsPartner(player)) {
    makeMove(PlayOwnLastPlayedCardA(), player, {.Skipped = true});
  } else {
    undoPlayedCard();
  }
  decideNextState();
}

}  // namespace game
