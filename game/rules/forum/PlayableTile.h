#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

/// Interface of the rules of forum tiles that their owner plays.
class IPlayableTileSystem {
public:
  virtual ~IPlayableTileSystem() = default;
  virtual ForumTileType GetForumTileTypeThatReactsWith() const = 0;
  /// Whether the owner can play the tile while `currentExpected` is his current action.
  virtual bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) = 0;
  /// Whether the tile would bring its owner anything now. If not, AI players keep it.
  virtual bool BringsAnything(int32_t playerId) const = 0;
  /// Carries out the effect of the tile. `requester` is the action that plays it.
  virtual void PlayForumTile(Entity requester, int32_t playerId) = 0;
};

/// Helpers for playable tiles. Most tiles only add actions after the action that plays the tile.
class PlayableTileRules : public engine::System, public IPlayableTileSystem {
public:
  bool CanTileBePlayedNow(int32_t, Entity) override { return true; }
  bool BringsAnything(int32_t) const override { return true; }
  void PlayForumTile(Entity requester, int32_t playerId) override;

protected:
  virtual std::vector<Entity> createActions(int32_t) { return {}; }

  bool hasGoods(int32_t playerId) const;
  bool hasSpaceInStorehouse(int32_t playerId) const;
  /// Whether the player can spend this many coins on a tile and still pay what he owes. Otherwise, he would have no
  /// legal answer to a later payment.
  bool hasCoins(int32_t playerId, int32_t count) const;
};

template <ForumTileType Type>
class PlayableTile : public PlayableTileRules {
public:
  static constexpr ForumTileType Tile = Type;
  ForumTileType GetForumTileTypeThatReactsWith() const final { return Type; }
};

}  // namespace game
