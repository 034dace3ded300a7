#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Choosing one of the actions at a spot of the fish market.
class SelectFishMarketActionSystem : public ActionSystem<SelectFishMarketActionE, SelectFishMarketActionA> {
public:
  Entity CreateSelectFishMarketExpected(int32_t playerId, int32_t actionsCount, Entity referredEntity, bool skippable);
};

}  // namespace game
