#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The forum tile Sextus Pompeius: a Prefect may be played as a Diplomat, once per turn.
class SextusPompeiusSystem : public AutomaticTile<ForumTileType::SextusPompeius>, public IUndoResult {
public:
  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
  void UndoResult(Entity entity) override;

private:
  bool wasUsedThisTurn(int32_t playerId) const;
};

}  // namespace game
