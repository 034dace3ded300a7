#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// Goods for a player, as far as they fit into his storehouse.
class GainGoodSystem : public ActionSystem<GainGoodE, GainGoodA> {
public:
  Entity CreateGainGoodExpected(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods,
                                PersonalityType personalitySource, bool canUndo);
  Entity CreateGainGoodExpected(int32_t playerId, const GoodTypeWithQuantity& good, PersonalityType personalitySource);
};

}  // namespace game
