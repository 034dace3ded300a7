#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of choosing one of several goods to pay.
class SelectGoodFromListToPaySystem : public ActionSystem<SelectGoodFromListToPayE, SelectGoodFromListToPayA> {
public:
  Entity CreateNewSelectGoodFromListEntity(int32_t playerId, const std::vector<GoodType>& goods);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
