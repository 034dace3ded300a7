#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Coins for a player, or for his partner.
class GainCoinsSystem : public ActionSystem<GainCoinsE, GainCoinsA> {
public:
  Entity CreateGetCoinsExpected(int32_t playerId, int32_t coinsCount);
};

}  // namespace game
