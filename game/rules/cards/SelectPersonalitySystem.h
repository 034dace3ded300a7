#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Choosing the personality to use.
class SelectPersonalitySystem : public ActionSystem<SelectPersonalityE, SelectPersonalityA> {
public:
  Entity CreateSelectPersonalityExpected(int32_t playerId,
                                         const std::vector<PersonalityType>& personalitiesToChooseFrom);
};

}  // namespace game
