#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Deals the row of forum tiles.
class TriggerForumTileSetupSystem : public ActionSystem<TriggerForumTileSetupE, TriggerForumTileSetupA> {
public:
  Entity CreateTriggerSetupSelectForumTileExpected();

protected:
  void apply(Entity action) override;
};

}  // namespace game
