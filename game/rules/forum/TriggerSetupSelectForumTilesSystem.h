#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Offers every player his first forum tiles.
class TriggerSetupSelectForumTilesSystem
    : public ActionSystem<TriggerSetupSelectForumTilesE, TriggerSetupSelectForumTilesA> {
public:
  Entity CreateTriggerSetupSelectForumTileExpected();

protected:
  void apply(Entity action) override;
};

}  // namespace game
