#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Choosing a province to gain its good. The province stays active.
class SelectProvinceToGainGoodSystem : public ActionSystem<SelectProvinceToGainGoodE, SelectProvinceToGainGoodA> {
public:
  Entity CreateNewSelectProvinceToGainGoodExpected(int32_t playerId);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
