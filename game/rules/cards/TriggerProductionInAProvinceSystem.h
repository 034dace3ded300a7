#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The Prefect: production in a province.
class TriggerProductionInAProvinceSystem
    : public ActionSystem<TriggerProductionInAProvinceE, TriggerProductionInAProvinceA> {
public:
  bool isOnlineGame = false;

  Entity CreateTriggerProductionExpected(int32_t playerId);
};

}  // namespace game
