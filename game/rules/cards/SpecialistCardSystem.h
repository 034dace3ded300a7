#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Mason, Farmer, Smith, Vintner and Weaver: a good from every city that produces it.
class SpecialistCardSystem : public ActionSystem<ProduceGoodInAllCitiesE, ProduceGoodInAllCitiesA> {
public:
  Entity CreateSpecialistCardExpected(int32_t playerId, GoodType goodType);
};

}  // namespace game
