/*
 * Maps decisions about forum tiles to the input states that handle them. Four setup decisions
 * share SelectFirstForumTileState, which offers tiles for SelectForumTileTypeFromListE alone and
 * shows no tile window for the other three.
 */
#include "game/gameplay/states/forum/AddForumStates.h"

#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/states/forum/BuyGoodFromForumTileState.h"
#include "game/gameplay/states/forum/SelectFirstForumTileState.h"
#include "game/gameplay/states/forum/SelectForumTileFromBankState.h"
#include "game/rules/model/Expected.h"

namespace game {

void AddForumStates(InputStates& states) {
  states.Add<BuyGoodFromForumTileState, BuyGoodFromForumTileE>();
  states.Add<SelectFirstForumTileState, TriggerSetupSelectForumTilesE, SelectForumTileFromListE, TriggerForumTileSetupE,
             SelectForumTileTypeFromListE>();
  states.Add<SelectForumTileFromBankState, SelectForumTileFromBankE>();
}

}  // namespace game
