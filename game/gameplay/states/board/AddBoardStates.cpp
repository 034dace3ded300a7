#include "game/gameplay/states/board/AddBoardStates.h"

#include "game/gameplay/controller/InputStates.h"

namespace game {

void AddBoardStates(InputStates& /*states*/) {}

}  // namespace game
