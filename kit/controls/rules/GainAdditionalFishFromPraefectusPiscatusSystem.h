#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action by which a player claims an additional fish, once a turn.
class GainAdditionalFishFromPraefectusPiscatusSystem
    : public ActionSystem<GainAdditionalFishFromPraefectusPiscatusE, GainAdditionalFishFromPraefectusPiscatusA>,
      public ITriggerNewExpectedActionSystem {
public:
  bool CanTriggerExpectedForAnAction(const engine::Record& action, int32_t playerId) override;
  Entity CreateExpectedForAnAction(const engine::Record& action, int32_t playerId) override;

protected:
  ActionStatus judge(Entity action) override;
};

}  // namespace game
