#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Passing the title on.
class ChangePraefectusMagnusOwnerSystem
    : public ActionSystem<ChangePraefectusMagnusOwnerE, ChangePraefectusMagnusOwnerA> {
public:
  Entity CreateNewChangePraefectusMagnusOwnerExpected(int32_t playerId);

protected:
  void apply(Entity action) override;
};

}  // namespace game
