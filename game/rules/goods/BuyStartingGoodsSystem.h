#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Buying the goods to start with.
class BuyStartingGoodsSystem : public ActionSystem<BuyStartingGoodsE, BuyStartingGoodsA>,
                               public IUndoResult,
                               public IAfterActionUpdate {
public:
  Entity CreateBuyStartingGoodsExpected(int32_t playerId);
  void InitActionsAtBegginingOfTheGame();

  void UndoResult(Entity entity) override;
  void AfterActionUpdate(Entity currentActionEntity) override;
};

}  // namespace game
