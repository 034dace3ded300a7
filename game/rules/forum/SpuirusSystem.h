#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Spurius: a salt.
class SpuirusSystem : public PlayableTile<ForumTileType::Spurius> {  // Misspelt: SpuriusSystem.
public:
  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
