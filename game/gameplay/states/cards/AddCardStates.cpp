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
#include "game/rules/model/Expected.h"

namespace game {

void AddCardStates(InputStates& states) {
  states.Add<BuyCardState, BuyCardsFromBankE>();
  states.Add<ChangeBuyCardFromBankState, ChangeBuyCardFromBankE>();
  states.Add<PlayOtherPlayerDiscardedCardState, PlayOtherPlayerDiscardedCardE, SelectCardFromListE>();
  states.Add<PlayOwnLastPlayedCardState, PlayOwnLastPlayedCardE>();
  states.Add<ReturnCardToHandState, ReturnCardsToHandE>();
  states.Add<SelectCardFromHandState, SelectCardFromHandE>();
  states.Add<SelectCardToReturnState, SelectCardToReturnE>();
  states.Add<StartTurnAsPartnerState, StartTurnAsAPartnerE>();
  states.Add<SuggestCardToPlayState, SuggestCardToPlayE>();
}

}  // namespace game
