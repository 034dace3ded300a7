#include "game/gameplay/states/board/AddBoardStates.h"

#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/states/board/BuildState.h"
#include "game/gameplay/states/board/BuyColonistState.h"
#include "game/gameplay/states/board/MoveColonistToHarborCityState.h"
#include "game/gameplay/states/board/MoveColonistsToTradingPostState.h"
#include "game/gameplay/states/board/SelectStartingPlaceForColonistState.h"
#include "game/rules/model/Expected.h"

namespace game {

void AddBoardStates(InputStates& states) {
  states.Add<BuildState, BuildHousesE>();
  states.Add<BuyColonistState, BuyColonistE, ConfirmBuyColonistE>();
  states.Add<MoveColonistsState, TriggerMoveColonistsE, MoveColonistsE, ConfirmColonistsMovementE>();
  states.Add<MoveColonistsToTradingPostState, MoveColonistsToTradingPostsE>();
  states.Add<MoveColonistToHarborCityState, MoveColonistToHarborCityE>();
  states.Add<SelectStartingPlaceForColonistState, SelectStartingPlaceForColonistsE>();
}

}  // namespace game
