#include "game/rules/cards/BuyCardFromBankSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity BuyCardFromBankSystem::CreateBuyCardFromBankExpected(int32_t, int32_t, CardCostType, Entity, bool) {
  return Unimplemented;
}

}  // namespace game
