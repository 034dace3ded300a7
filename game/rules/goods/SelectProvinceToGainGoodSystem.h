#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of choosing a province and gaining its good. The province can still produce afterwards.
class SelectProvinceToGainGoodSystem : public ActionSystem<SelectProvinceToGainGoodE, SelectProvinceToGainGoodA> {
public:
  Entity CreateNewSelectProvinceToGainGoodExpected(int32_t playerId);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
