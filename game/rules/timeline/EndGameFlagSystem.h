#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The last expected action of a finished game, which is never answered.
class EndGameFlagSystem : public ActionSystem<EndGameFlagE> {
public:
  Entity CreateEndGameFlagExpected();

protected:
  ActionStatus judge(Entity) override { return ActionStatus::UnkownError; }
};

}  // namespace game
