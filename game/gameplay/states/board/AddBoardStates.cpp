#include "game/gameplay/states/board/AddBoardStates.h"

#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/states/board/BuildState.h"
#include "game/gameplay/states/board/BuyColonistState.h"
#include "game/gameplay/states/board/MoveColonistToHarborCityState.h"
#include "game/gameplay/states/board/MoveColonistsToTradingPostState.h"
#include "game/gameplay/states/board/SelectStartingPlaceForColonistState.h"

namespace game {

void AddBoardStates(InputStates& states) {
  states.Add<BuildState>("BuildState");
  states.Add<BuyColonistState>("BuyColonistState");
  states.Add<MoveColonistsState>("MoveColonistsState");
  states.Add<MoveColonistsToTradingPostState>("MoveColonistsToTradingPostState");
  states.Add<MoveColonistToHarborCityState>("MoveColonistToHarborCityState");
  states.Add<SelectStartingPlaceForColonistState>("SelectStartingPlaceForColonistState");
}

}  // namespace game
