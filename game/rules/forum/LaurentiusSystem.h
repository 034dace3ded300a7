#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Laurentius: a brick and food.
class LaurentiusSystem : public PlayableTile<ForumTileType::Laurentius> {
public:
  bool BringsAnything(int32_t playerId) const override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
