#include "game/gameplay/states/turns/AddTurnStates.h"

#include "game/gameplay/controller/InputStates.h"
#include "game/gameplay/states/turns/EndGameState.h"
#include "game/gameplay/states/turns/EndTurnState.h"
#include "game/gameplay/states/turns/ShowHintRuleState.h"
#include "game/gameplay/states/turns/TriggerEndGameState.h"
#include "game/rules/model/Expected.h"

namespace game {

void AddTurnStates(InputStates& states) {
  states.Results = &InputStates::KindOf<EndGameState>();
  states.Add<EndTurnState, ConfirmEndTurnE>();
  states.Add<ShowHintRuleState, ShowHintRuleE>();
  states.Add<TriggerEndGameState, TriggerEndGameE, EndGameFlagE>();
}

}  // namespace game
