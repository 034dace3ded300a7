#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of buying the starting goods, in games in which players start with coins. Each player can do it only
/// once, before his first turn.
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
