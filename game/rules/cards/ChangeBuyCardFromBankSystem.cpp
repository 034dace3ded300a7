#include "game/rules/cards/ChangeBuyCardFromBankSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity ChangeBuyCardFromBankSystem::CreateChangeBuyCardFromBankExpected(int32_t, Entity, const GoodTypeWithQuantity&,
                                                                        CardCostType, CardCostType) {
  return Unimplemented;
}

}  // namespace game
