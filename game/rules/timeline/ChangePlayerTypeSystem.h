#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action that hands a player over to a human or to the AI during a game. The rules never expect this action; the
/// program can make it at any time.
class ChangePlayerTypeSystem : public ActionSystem<ChangePlayerTypeE, ChangePlayerTypeA>,
                               public IUndoResult,
                               public ITriggerNewExpectedActionSystem {
public:
  bool CanTriggerExpectedForAnAction(const engine::Record& action, int32_t playerId) override;
  Entity CreateExpectedForAnAction(const engine::Record& action, int32_t playerId) override;
  void UndoResult(Entity entity) override;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
