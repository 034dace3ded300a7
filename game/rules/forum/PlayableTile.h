#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

/// The rules of a forum tile that its owner plays.
class IPlayableTileSystem {
public:
  virtual ~IPlayableTileSystem() = default;
  virtual ForumTileType GetForumTileTypeThatReactsWith() const = 0;
  /// CurrentExpected is what the owner must answer now.
  virtual bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) = 0;
  /// The requester is the action that plays the tile.
  virtual void PlayForumTile(Entity requester, int32_t playerId) = 0;
};

/// What playable tiles share. Most of them only lay actions behind the one that plays them.
class PlayableTileRules : public engine::System, public IPlayableTileSystem {
public:
  bool CanTileBePlayedNow(int32_t, Entity) override { return true; }
  void PlayForumTile(Entity requester, int32_t playerId) override;

protected:
  virtual std::vector<Entity> createActions(int32_t) { return {}; }

  bool hasGoods(int32_t playerId) const;
  bool hasSpaceInStorehouse(int32_t playerId) const;
  /// His own: partners don't pay for what a tile offers.
  bool hasCoins(int32_t playerId, int32_t count) const;
};

template <ForumTileType Type>
class PlayableTile : public PlayableTileRules {
public:
  static constexpr ForumTileType Tile = Type;
  ForumTileType GetForumTileTypeThatReactsWith() const final { return Type; }
};

}  // namespace game
