#pragma once

#include "engine/world/System.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/State.h"

namespace game {

/// The rules of a forum tile that its owner plays.
class IPlayableTileSystem {
public:
  virtual ~IPlayableTileSystem() = default;
  virtual ForumTileType GetForumTileTypeThatReactsWith() const = 0;
  /// CurrentExpected is what the owner must answer now, or null.
  virtual bool CanTileBePlayedNow(int32_t playerId, Entity currentExpected) = 0;
  virtual ActionStatus PlayForumTile(Entity requester, int32_t playerId) = 0;
};

template <ForumTileType Type>
class PlayableTile : public engine::System, public IPlayableTileSystem {
public:
  ForumTileType GetForumTileTypeThatReactsWith() const override { return Type; }
  bool CanTileBePlayedNow(int32_t, Entity) override { return false; }
  ActionStatus PlayForumTile(Entity, int32_t) override { return ActionStatus::OK; }
};

}  // namespace game
