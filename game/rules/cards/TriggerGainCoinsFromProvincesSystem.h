#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// The Prefect: coins from all harvested provinces, which become active again.
class TriggerGainCoinsFromProvincesSystem
    : public ActionSystem<TriggerGainCoinsFromProvincesE, TriggerGainCoinsFromProvincesA>,
      public IUndoResult {
public:
  Entity CreateGetCoinsFromProvincesExpected(int32_t playerId);

  void UndoResult(Entity entity) override;
};

}  // namespace game
