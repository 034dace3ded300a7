#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// The action of selling a gained good at once, or keeping it.
class SellOrKeepGoodSystem : public ActionSystem<SellOrKeepGoodE, SellOrKeepGoodA>, public IUndoResult {
public:
  Entity CreateSellOrKeepGoodExpected(int32_t playerId, Entity referedEntity,
                                      const GoodTypeWithQuantity& goodTypeWithQuantity);

  /// Restores the goods that a GainGoodE action offered before, whichever system has changed them.
  void UndoResult(Entity entity) override;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
