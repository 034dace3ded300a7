#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Sextus: six trades of one good each, in place of all pending trades.
class SextusSystem : public PlayableTile<ForumTileType::Sextus> {
public:
  static constexpr int32_t TradeActionsCount = 6;

  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;
  void PlayForumTile(Entity requester, int32_t playerId) override;
};

}  // namespace game
