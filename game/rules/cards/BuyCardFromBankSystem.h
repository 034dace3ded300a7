#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Buying cards from the bank.
class BuyCardFromBankSystem : public ActionSystem<BuyCardsFromBankE, BuyCardsFromBankA> {
public:
  Entity CreateBuyCardFromBankExpected(int32_t playerId, int32_t maxCardsToBuy, CardCostType cardCostType,
                                       Entity cardSource, bool skippable);
};

}  // namespace game
