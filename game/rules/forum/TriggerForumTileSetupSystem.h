#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The automatic action that deals the row of forum tiles at the start of a game.
class TriggerForumTileSetupSystem : public ActionSystem<TriggerForumTileSetupE, TriggerForumTileSetupA> {
public:
  Entity CreateTriggerSetupSelectForumTileExpected();

protected:
  void apply(Entity action) override;
};

}  // namespace game
