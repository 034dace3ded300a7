#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action that ends a movement of colonists. Ships on a line to a trading post then enter the post.
class ConfirmColonistsMoveSystem : public ActionSystem<ConfirmColonistsMovementE, ConfirmColonistsMovementA> {
public:
  Entity CreateConfirmColonistMoveExpected(int32_t playerId, PersonalityType personalitySource);

protected:
  void apply(Entity action) override;
};

}  // namespace game
