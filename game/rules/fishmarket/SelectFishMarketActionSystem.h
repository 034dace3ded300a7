#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of choosing what to do at the token's spot of the fish market. Each of the offered actions, the spot's
/// counters, has a price in fish.
class SelectFishMarketActionSystem : public ActionSystem<SelectFishMarketActionE, SelectFishMarketActionA> {
public:
  /// Creates a choice of counters. `referredEntity` is the action of a second choice, which will leave out the counter
  /// that was taken first; null if there is no second choice.
  Entity CreateSelectFishMarketExpected(int32_t playerId, int32_t actionsCount, Entity referredEntity, bool skippable);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;
};

}  // namespace game
