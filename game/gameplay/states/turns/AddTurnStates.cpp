#include "game/gameplay/states/turns/AddTurnStates.h"

#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/states/turns/EndGameState.h"
#include "game/gameplay/states/turns/EndTurnState.h"
#include "game/gameplay/states/turns/ShowHintRuleState.h"
#include "game/gameplay/states/turns/TriggerEndGameState.h"

namespace game {

void AddTurnStates(InputStates& states) {
  states.Add<EndGameState>("EndGameState");
  states.Add<EndTurnState>("EndTurnState");
  states.Add<ShowHintRuleState>("ShowHintRuleState");
  states.Add<TriggerEndGameState>("TriggerEndGameState");
}

}  // namespace game
