#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// At the start of a team game: the second member of each team is asked where his colonists begin.
class TriggerSetupColonistInTeamPlaySystem
    : public ActionSystem<TriggerSetupColonistInTeamPlayE, TriggerSetupColonistInTeamPlayA> {
public:
  Entity CreateTriggerSetupColonistInTeamPlayExpected();

protected:
  void apply(Entity action) override;
};

}  // namespace game
