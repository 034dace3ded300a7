#pragma once

#include <vector>

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Building next to another player's colonist.
class AnnaeusArcadiusSystem : public AutomaticTile<ForumTileType::AnnaeusArcadius> {
public:
  bool IsMoveLegal(Entity entity, const std::vector<Entity>& choosenPlaces) const;
};

}  // namespace game
