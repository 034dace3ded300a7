#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The automatic action that passes the title of Praefectus Magnus on, against the turn order.
class ChangePraefectusMagnusOwnerSystem
    : public ActionSystem<ChangePraefectusMagnusOwnerE, ChangePraefectusMagnusOwnerA> {
public:
  Entity CreateNewChangePraefectusMagnusOwnerExpected(int32_t playerId);

protected:
  void apply(Entity action) override;
};

}  // namespace game
