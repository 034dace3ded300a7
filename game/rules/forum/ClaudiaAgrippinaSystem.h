#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Claudia Agrippina: more space in the storehouse, and a brick. The tile takes effect when a player
/// gains it.
class ClaudiaAgrippinaSystem : public PlayableTile<ForumTileType::ClaudiaAgrippina> {
public:
  static constexpr int32_t StorehouseChange = 4;

  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
