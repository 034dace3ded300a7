#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// Changing what a pending purchase of cards costs.
class ChangeBuyCardFromBankSystem : public ActionSystem<ChangeBuyCardFromBankE, ChangeBuyCardFromBankA> {
public:
  Entity CreateChangeBuyCardFromBankExpected(int32_t playerId, Entity entityToChange,
                                             const GoodTypeWithQuantity& additionalCost, CardCostType prevCardCostType,
                                             CardCostType newCardCostType);
};

}  // namespace game
