#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Adventus Arcadius: buying one good of any kind at its base value, once in a turn with an Architect.
class AdventusArcadiusSystem : public PlayableTile<ForumTileType::AdventusArcadius> {
public:
  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;
  bool BringsAnything(int32_t playerId) const override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
