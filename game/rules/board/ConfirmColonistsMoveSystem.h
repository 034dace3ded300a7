#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Ends the movement of colonists, and lets ships that lie before a trading post enter it.
class ConfirmColonistsMoveSystem : public ActionSystem<ConfirmColonistsMovementE, ConfirmColonistsMovementA> {
public:
  Entity CreateConfirmColonistMoveExpected(int32_t playerId, PersonalityType personalitySource);

protected:
  void apply(Entity action) override;
};

}  // namespace game
