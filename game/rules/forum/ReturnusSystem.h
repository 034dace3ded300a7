#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Returnus: taking a discarded card back to the hand.
class ReturnusSystem : public PlayableTile<ForumTileType::Returnus> {
public:
  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
