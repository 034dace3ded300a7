#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action that makes the cards of a pending purchase cheaper, for an additional payment of goods.
class ChangeBuyCardFromBankSystem : public ActionSystem<ChangeBuyCardFromBankE, ChangeBuyCardFromBankA> {
public:
  Entity CreateChangeBuyCardFromBankExpected(int32_t playerId, Entity entityToChange,
                                             const GoodTypeWithQuantity& additionalCost, CardCostType prevCardCostType,
                                             CardCostType newCardCostType);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;
};

}  // namespace game
