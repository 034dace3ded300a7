#include "game/gameplay/states/forum/AddForumStates.h"

#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/states/forum/BuyGoodFromForumTileState.h"
#include "game/gameplay/states/forum/SelectFirstForumTileState.h"
#include "game/gameplay/states/forum/SelectForumTileFromBankState.h"

namespace game {

void AddForumStates(InputStates& states) {
  states.Add<BuyGoodFromForumTileState>("BuyGoodFromForumTileState");
  states.Add<SelectFirstForumTileState>("SelectFirstForumTileState");
  states.Add<SelectForumTileFromBankState>("SelectForumTileFromBankState");
}

}  // namespace game
