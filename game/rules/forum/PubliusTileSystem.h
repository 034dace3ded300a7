#pragma once

#include "game/rules/forum/PlayableTile.h"

namespace game {

/// The forum tile Publius: buying a colonist with coins.
class PubliusTileSystem : public PlayableTile<ForumTileType::Publius> {
public:
  static constexpr int32_t AlternativeCosts = 5;

  /// Whether this action is the purchase of the tile's colonist.
  bool IsExceptedPublius(Entity entityExcepted) const;
  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;

protected:
  std::vector<Entity> createActions(int32_t playerId) override;

private:
  std::vector<Entity> placesFor(int32_t playerId) const;
};

}  // namespace game
