#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of choosing one of several other actions. Only the chosen one is added to the expected list.
class SelectActionSystem : public ActionSystem<SelectActionE, SelectActionA>, public IUndoResult {
public:
  /// Creates the choice between these actions, which the caller has created. Undoing `requester`, the action that
  /// causes the choice, destroys these actions.
  Entity CreateSelectActionExpected(Entity requester, int32_t playerId, const std::vector<Entity>& actions,
                                    PersonalityType personalitySource);
  void UndoResult(Entity entity) override;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  Entity chosenAction(Entity action) const;
};

}  // namespace game
