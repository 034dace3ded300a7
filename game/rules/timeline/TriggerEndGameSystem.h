#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Ends the game: every player's goods are sold, and then nothing is expected any more but the flag of the end.
class TriggerEndGameSystem : public ActionSystem<TriggerEndGameE, TriggerEndGameA> {
public:
  Entity CreateTriggerEndGameExpected(int32_t playerId);

protected:
  void apply(Entity action) override;
};

}  // namespace game
