#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// At the start of a team game: asks the second member of each team where his colonists start.
class TriggerSetupColonistInTeamPlaySystem
    : public ActionSystem<TriggerSetupColonistInTeamPlayE, TriggerSetupColonistInTeamPlayA> {
public:
  Entity CreateTriggerSetupColonistInTeamPlayExpected();

protected:
  void apply(Entity action) override;
};

}  // namespace game
