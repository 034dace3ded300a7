#include "game/gameplay/cards/AddCards.h"

#include "game/gameplay/cards/bank/CardBankController.h"
#include "game/gameplay/cards/choice/DiplomatCardSelectionController.h"
#include "game/gameplay/cards/choice/DrawpileViewController.h"
#include "game/gameplay/cards/choice/SelectCardToReturnWindow.h"
#include "game/gameplay/cards/choice/ZerevodSuggestionViewController.h"
#include "game/gameplay/cards/hand/PlayersCardsPanel.h"
#include "game/gameplay/cards/praefectus/ChangePraefectusMagnusOwnerAnimation.h"

namespace game {

void AddCards(engine::Node& parent) {
  AddHand(parent);
  AddCardBank(parent);
  AddDrawpile(parent);
  AddDiplomatCardSelection(parent);
  AddSelectCardToReturn(parent);
  AddZerevodSuggestion(parent);
  AddPraefectusAnimation(parent);
}

}  // namespace game
