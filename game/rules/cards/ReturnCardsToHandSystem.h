#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The Tribune: taking all discarded cards back to hand. In team play the owner of the turn then does the same for his
/// partner.
class ReturnCardsToHandSystem : public ActionSystem<ReturnCardsToHandE, ReturnCardsToHandA> {
public:
  /// Every card beyond these earns a coin.
  static constexpr int32_t MinimumCardReturnedToGainCoins = 3;

  Entity CreateNewReturnCardsToHandExpected(int32_t playerId);

protected:
  void apply(Entity action) override;
};

}  // namespace game
