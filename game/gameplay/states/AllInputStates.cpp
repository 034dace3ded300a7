/*
 * Creates a collection of input states, lets the functions for board, cards, goods and turns fill
 * it, and returns it by value, so each call gives the caller a separate collection.
 */
#include "game/gameplay/states/AllInputStates.h"

#include "game/gameplay/states/board/AddBoardStates.h"
#include "game/gameplay/states/cards/AddCardStates.h"
#include "game/gameplay/states/goods/AddGoodsStates.h"
#include "game/gameplay/states/turns/AddTurnStates.h"

namespace game {

InputStates AllInputStates() {
  InputStates states;
  AddBoardStates(states);
  AddCardStates(states);
  AddGoodsStates(states);
  AddTurnStates(states);
  return states;
}

}  // namespace game
