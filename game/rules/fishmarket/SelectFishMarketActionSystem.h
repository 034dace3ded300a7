#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Choosing one of the counters where the token stands, and paying its fish.
class SelectFishMarketActionSystem : public ActionSystem<SelectFishMarketActionE, SelectFishMarketActionA> {
public:
  /// The referred choice is a later one, which no longer offers what was taken here.
  Entity CreateSelectFishMarketExpected(int32_t playerId, int32_t actionsCount, Entity referredEntity, bool skippable);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;
};

}  // namespace game
