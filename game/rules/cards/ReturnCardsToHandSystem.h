#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of the Tribune: taking all discarded cards back to the hand. In team play, the owner of the turn also
/// does this for his partner.
class ReturnCardsToHandSystem : public ActionSystem<ReturnCardsToHandE, ReturnCardsToHandA> {
public:
  /// The number of returned cards that bring nothing. Each further card brings a coin.
  static constexpr int32_t MinimumCardReturnedToGainCoins = 3;

  Entity CreateNewReturnCardsToHandExpected(int32_t playerId);

protected:
  void apply(Entity action) override;
};

}  // namespace game
