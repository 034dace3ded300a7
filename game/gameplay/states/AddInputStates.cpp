/*
 * Registers the input states by passing the same collection to the functions for board, cards,
 * forum, goods and turns. The state for the fish market is added here directly.
 */
#include "game/gameplay/states/AddInputStates.h"

#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/states/board/AddBoardStates.h"
#include "game/gameplay/states/cards/AddCardStates.h"
#include "game/gameplay/states/fishmarket/FishMarketState.h"
#include "game/gameplay/states/forum/AddForumStates.h"
#include "game/gameplay/states/goods/AddGoodsStates.h"
#include "game/gameplay/states/turns/AddTurnStates.h"
#include "game/rules/model/Expected.h"

namespace game {

void AddInputStates(InputStates& states) {
  AddBoardStates(states);
  AddCardStates(states);
  AddForumStates(states);
  AddGoodsStates(states);
  AddTurnStates(states);
  // One state serves both decisions at the fish market.
  states.Add<FishMarketState, SelectFishMarketActionE, MoveTokenOnFishMarketE>();
}

}  // namespace game
