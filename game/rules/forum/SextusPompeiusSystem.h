#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// A Prefect may act as a Diplomat.
class SextusPompeiusSystem : public AutomaticTile<ForumTileType::SextusPompeius>, public IUndoResult {
public:
  void UndoResult(Entity entity) override;
};

}  // namespace game
