#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action that begins or ends a parallel turn, in which all players act at the same time. All expected actions
/// between the beginning and the end belong to the parallel turn.
class SwitchParallelTurnsSystem : public ActionSystem<SwitchParallelTurnsE, SwitchParallelTurnsA> {
public:
  Entity CreateSwitchCurrentTurnTypeExpected(int32_t ownerId, TurnType turnTypeToSwitchTo, bool canUndo);
  bool IsExpectedAnEndParallelTurnFlag(Entity entity) const;

protected:
  void apply(Entity action) override;
};

}  // namespace game
