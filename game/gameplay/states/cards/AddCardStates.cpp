#include "game/gameplay/states/cards/AddCardStates.h"

#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/states/cards/BuyCardState.h"
#include "game/gameplay/states/cards/ChangeBuyCardFromBankState.h"
#include "game/gameplay/states/cards/PlayOtherPlayerDiscardedCardState.h"
#include "game/gameplay/states/cards/PlayOwnLastPlayedCardState.h"
#include "game/gameplay/states/cards/ReturnCardToHandState.h"
#include "game/gameplay/states/cards/SelectCardFromHandState.h"
#include "game/gameplay/states/cards/SelectCardToReturnState.h"
#include "game/gameplay/states/cards/StartTurnAsPartnerState.h"
#include "game/gameplay/states/cards/SuggestCardToPlayState.h"

namespace game {

void AddCardStates(InputStates& states) {
  states.Add<BuyCardState>("BuyCardState");
  states.Add<ChangeBuyCardFromBankState>("ChangeBuyCardFromBankState");
  states.Add<PlayOtherPlayerDiscardedCardState>("PlayOtherPlayerDiscardedCardState");
  states.Add<PlayOwnLastPlayedCardState>("PlayOwnLastPlayedCardState");
  states.Add<ReturnCardToHandState>("ReturnCardToHandState");
  states.Add<SelectCardFromHandState>("SelectCardFromHandState");
  states.Add<SelectCardToReturnState>("SelectCardToReturnState");
  states.Add<StartTurnAsPartnerState>("StartTurnAsPartnerState");
  states.Add<SuggestCardToPlayState>("SuggestCardToPlayState");
}

}  // namespace game
