#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// A discarded card back to hand.
class ReturnusSystem : public PlayableTile<ForumTileType::Returnus> {
public:
  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;
};

}  // namespace game
