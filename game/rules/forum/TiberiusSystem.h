#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Tiberius: the good of a province that hasn't produced yet.
class TiberiusSystem : public PlayableTile<ForumTileType::Tiberius> {
public:
  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
