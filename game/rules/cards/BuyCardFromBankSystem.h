#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of buying cards from the bank. Each card is paid by a separate action.
class BuyCardFromBankSystem : public ActionSystem<BuyCardsFromBankE, BuyCardsFromBankA> {
public:
  /// Creates a purchase that the player is expected to make. `cardSource` is the card that allows it, or null.
  Entity CreateBuyCardFromBankExpected(int32_t playerId, int32_t maxCardsToBuy, CardCostType cardCostType,
                                       Entity cardSource, bool skippable);
  /// The price of the card in this slot for the expected purchase `action`.
  std::vector<GoodTypeWithQuantity> PriceOf(Entity action, int32_t slot) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;

private:
  std::vector<int32_t> chosenSlots(Entity action) const;
  ActionStatus judgeSource(Entity source, const std::vector<int32_t>& slots) const;
  void takeCard(Entity action, int32_t slot);
};

}  // namespace game
