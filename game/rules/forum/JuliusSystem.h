#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Julius: an additional movement of colonists.
class JuliusSystem : public PlayableTile<ForumTileType::Julius> {
public:
  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
