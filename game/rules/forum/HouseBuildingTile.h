#pragma once

#include "engine/world/World.h"
#include "game/rules/forum/PlayableTile.h"

namespace game {

/// What the tiles share that make a house cheaper. They put a tag on the player's pending building, which lowers the
/// price when it comes to that.
class HouseBuildingTileRules : public PlayableTileRules {
public:
  /// While an Architect is at work, be it from a card or from the fish market.
  bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) override;
  void PlayForumTile(Entity requester, int32_t playerId) override;

protected:
  virtual engine::ComponentType tag() const = 0;
};

template <ForumTileType Type, typename Tag>
class HouseBuildingTile : public HouseBuildingTileRules {
public:
  static constexpr ForumTileType Tile = Type;
  ForumTileType GetForumTileTypeThatReactsWith() const final { return Type; }

protected:
  engine::ComponentType tag() const final { return engine::ComponentTypes::Of<Tag>(); }
  bool isTagged(Entity action) const { return GetWorld().Has(action, tag()); }
};

}  // namespace game
