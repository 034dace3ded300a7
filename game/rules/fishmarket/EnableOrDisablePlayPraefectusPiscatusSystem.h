#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Opens and closes the claim of additional fish.
class EnableOrDisablePlayPraefectusPiscatusSystem
    : public ActionSystem<EnableOrDisablePlayPraefectusPiscatusE, EnableOrDisablePlayPraefectusPiscatusA>,
      public IAfterActionUpdate {
public:
  void AfterActionUpdate(Entity currentActionEntity) override;
};

}  // namespace game
