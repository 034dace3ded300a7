#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The forum tile Cursus Arcadius: passing a line with colonists costs no step.
class CursusArcadiusSystem : public AutomaticTile<ForumTileType::CursusArcadius> {
public:
  /// The number of places on a route that cost no step.
  int32_t GetFreeMovesCount(Entity currentAction, const std::vector<Entity>& lines, int32_t playerId) const;

  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;

private:
  void noteFreeMoves(Entity move, int32_t ownerId);
};

}  // namespace game
