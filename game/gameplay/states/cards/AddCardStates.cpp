#include "game/gameplay/states/cards/AddCardStates.h"

#include "game/gameplay/controller/InputStates.h"

namespace game {

void AddCardStates(InputStates& /*states*/) {}

}  // namespace game
