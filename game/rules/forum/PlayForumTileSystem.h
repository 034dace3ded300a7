#pragma once

#include "engine/world/Record.h"
#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// The action of playing a forum tile.
class PlayForumTileSystem : public ActionSystem<PlayForumTileE, PlayForumTileA>,
                            public ITriggerNewExpectedActionSystem {
public:
  bool CanTriggerExpectedForAnAction(const engine::Record& action, int32_t playerId) override;
  Entity CreateExpectedForAnAction(const engine::Record& action, int32_t playerId) override;

protected:
  void apply(Entity action) override;
  void revert(Entity action) override;
};

}  // namespace game
