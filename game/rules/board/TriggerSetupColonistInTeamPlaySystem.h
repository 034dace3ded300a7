#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action at the start of a team game that asks the second member of each team where his colonists start.
class TriggerSetupColonistInTeamPlaySystem
    : public ActionSystem<TriggerSetupColonistInTeamPlayE, TriggerSetupColonistInTeamPlayA> {
public:
  Entity CreateTriggerSetupColonistInTeamPlayExpected();

protected:
  void apply(Entity action) override;
};

}  // namespace game
