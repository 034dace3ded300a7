#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Where players start with coins in place of goods: each buys his goods once, before his first turn, or never.
class BuyStartingGoodsSystem : public ActionSystem<BuyStartingGoodsE, BuyStartingGoodsA>,
                               public IUndoResult,
                               public IAfterActionUpdate {
public:
  Entity CreateBuyStartingGoodsExpected(int32_t playerId);
  void InitActionsAtBegginingOfTheGame();

  void UndoResult(Entity entity) override;
  void AfterActionUpdate(Entity currentActionEntity) override;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
