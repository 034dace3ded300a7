#include "game/gameplay/states/turns/AddTurnStates.h"

#include "game/gameplay/controller/InputStates.h"

namespace game {

void AddTurnStates(InputStates& /*states*/) {}

}  // namespace game
