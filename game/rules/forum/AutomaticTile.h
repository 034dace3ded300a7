#pragma once

#include "engine/world/System.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/State.h"

namespace game {

/// The rules of a forum tile that acts by itself as long as somebody owns it.
class IAutoForumTileSystem {
public:
  virtual ~IAutoForumTileSystem() = default;
  virtual ForumTileType GetForumTileTypeThatReactsWith() const = 0;
  virtual void AfterActionUpdate(Entity currentAction, int32_t ownerId) = 0;
  virtual void AfterCurrentActionChanged(Entity requester, int32_t ownerId) = 0;
};

/// A tile overrides the moment at which it acts, if it has one.
template <ForumTileType Type>
class AutomaticTile : public engine::System, public IAutoForumTileSystem {
public:
  ForumTileType GetForumTileTypeThatReactsWith() const override { return Type; }
  void AfterActionUpdate(Entity, int32_t) override {}
  void AfterCurrentActionChanged(Entity, int32_t) override {}
};

}  // namespace game
