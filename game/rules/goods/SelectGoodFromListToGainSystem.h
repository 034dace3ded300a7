#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// Choosing one of the offered goods to gain.
class SelectGoodFromListToGainSystem : public ActionSystem<SelectGoodFromListToGainE, SelectGoodFromListToGainA> {
public:
  Entity CreateNewSelectGoodFromListEntity(int32_t playerId, const std::vector<GoodType>& goods, Entity refferedEntity,
                                           PersonalityType personalitySource);
  Entity CreateNewSelectGoodFromListEntity(int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods,
                                           Entity refferedEntity, PersonalityType personalitySource);
};

}  // namespace game
