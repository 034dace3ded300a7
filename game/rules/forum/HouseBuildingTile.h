#pragma once

#include "engine/world/World.h"
#include "game/rules/forum/PlayableTile.h"

namespace game {

/// Base of the tiles that make a house cheaper. Such a tile tags the player's pending building action, which then
/// computes a lower price.
class HouseBuildingTileRules : public PlayableTileRules {
public:
  /// Returns true only during the actions of an Architect, from a card or from the fish market.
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
