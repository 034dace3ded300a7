#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of taking one discarded card back to the hand.
class SelectCardToReturnSystem : public ActionSystem<SelectCardToReturnE, SelectCardToReturnA> {
public:
  Entity CreateSelectCardToReturnExpected(int32_t playerId, bool skippable);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
