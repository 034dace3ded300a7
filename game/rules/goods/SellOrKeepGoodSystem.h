#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Selling a good at once instead of storing it.
class SellOrKeepGoodSystem : public ActionSystem<SellOrKeepGoodE, SellOrKeepGoodA>, public IUndoResult {
public:
  Entity CreateSellOrKeepGoodExpected(int32_t playerId, Entity referedEntity,
                                      const GoodTypeWithQuantity& goodTypeWithQuantity);

  /// Gives a pending gain its previous offer back, whoever changed it.
  void UndoResult(Entity entity) override;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
