#include "game/gameplay/states/cards/PlayedCardState.h"

#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/rules/model/Expected.h"

namespace game {

void PlayedCardState::listenToHand() {
  auto& hand = viewControllersManager().PlayersCardsPanel();
  const auto answer = [this](const auto& choice) {
    const auto status = makeMove(choice, gameModel().GetCurrentPlayerId());
    refreshConfirmButtonIconType();
    return status;
  };
  listen(hand.OnPersonalityChoosen,
         [answer](PersonalityType personality) { return answer(SelectPersonalityA{personality}); });
  listen(hand.OnActionChoosen, [answer](int32_t index) {
    // A negative index means that the player has only chosen a personality, and no action.
    return index < 0 ? ActionStatus::UnkownError : answer(SelectActionA{index});
  });
  listen(hand.RequestUndo, [this] { return parent().UndoMove(-1); });
  listen(hand.RequestNewState, [this] {
    decideNextState();
    return true;
  });
}

void PlayedCardState::chooseWhatFor() {
  const int32_t player = gameModel().GetCurrentPlayerId();
  if (isExpected<SelectPersonalityE>()) {
    const auto choices = gameModel().GetBetterList<SelectPersonalityE>(gameModel().GetExpected(player));
    if (choices.size() == 1) makeMove(SelectPersonalityA{choices.front().PersonalityType}, player, {.Automatic = true});
  }
  viewControllersManager().PlayersCardsPanel().SetStateAfterCardPlayed(true);
}

}  // namespace game
