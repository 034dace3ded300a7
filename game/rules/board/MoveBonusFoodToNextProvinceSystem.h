#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The automatic action that moves the bonus food on after its province has produced.
class MoveBonusFoodToNextProvinceSystem
    : public ActionSystem<MoveBonusFoodToNextProvinceE, MoveBonusFoodToNextProvinceA> {
public:
  Entity CreateNewMoveBonusFoodToNextProvinceExpected(int32_t playerId);

protected:
  void apply(Entity action) override;
};

}  // namespace game
