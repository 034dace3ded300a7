/*
 * Joins the claim of additional fish, an action with an expected and a done form, to the interface
 * through which a recorded action can lead to a new expected action for a given player.
 */
#pragma once

#include "engine/world/Record.h"
#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// The claim of additional fish.
class GainAdditionalFishFromPraefectusPiscatusSystem
    : public ActionSystem<GainAdditionalFishFromPraefectusPiscatusE, GainAdditionalFishFromPraefectusPiscatusA>,
      public ITriggerNewExpectedActionSystem {
public:
  bool CanTriggerExpectedForAnAction(const engine::Record& action, int32_t playerId) override;
  Entity CreateExpectedForAnAction(const engine::Record& action, int32_t playerId) override;
};

}  // namespace game
