#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Choosing one of several actions that are ready to be expected. The others stay outside the timeline.
class SelectActionSystem : public ActionSystem<SelectActionE, SelectActionA>, public IUndoResult {
public:
  /// With a result, the offered actions go when the requester is undone.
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
