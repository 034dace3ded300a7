#pragma once

#include <vector>

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Lines with colonists are passed for free.
class CursusArcadiusSystem : public AutomaticTile<ForumTileType::CursusArcadius> {
public:
  int32_t GetFreeMovesCount(Entity currentAction, const std::vector<Entity>& lines, int32_t playerId) const;
};

}  // namespace game
