#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// Lines with colonists are passed for free.
class CursusArcadiusSystem : public AutomaticTile<ForumTileType::CursusArcadius> {
public:
  /// How many places of a route the move need not pay for.
  int32_t GetFreeMovesCount(Entity currentAction, const std::vector<Entity>& lines, int32_t playerId) const;

  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;

private:
  void noteFreeMoves(Entity move, int32_t ownerId);
};

}  // namespace game
