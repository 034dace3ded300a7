#include "game/gameplay/states/cards/AddCardStates.h"

#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/states/cards/SelectCardFromHandState.h"

namespace game {

void AddCardStates(InputStates& states) {
  states.Add<SelectCardFromHandState>("SelectCardFromHandState");
}

}  // namespace game
