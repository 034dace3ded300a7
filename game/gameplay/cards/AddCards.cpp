#include "game/gameplay/cards/AddCards.h"

#include "game/gameplay/cards/hand/PlayersCardsPanel.h"

namespace game {

void AddCards(engine::Node& parent) {
  AddHand(parent);
}

}  // namespace game
