#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Paying coins. In team play the partner covers what the player lacks.
class PayCoinsSystem : public ActionSystem<PayCoinsE, PayCoinsA> {
public:
  Entity CreatePayCoinsExpected(int32_t playerId, int32_t coinsCount);
  bool PlayerHaveEnoughCoins(int32_t playerId, int32_t coinsCost) const;
};

}  // namespace game
