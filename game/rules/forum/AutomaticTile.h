#pragma once

#include "engine/world/World.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"

namespace game {

/// Base of the rules of forum tiles that take effect automatically while a player owns them.
class IAutoForumTileSystem {
public:
  virtual ~IAutoForumTileSystem() = default;
  virtual ForumTileType GetForumTileTypeThatReactsWith() const = 0;
  /// Called after each action of the owner, before this action moves to the done list.
  virtual void AfterActionUpdate(Entity currentAction, int32_t ownerId) = 0;
  /// Called whenever the owner has a new current action.
  virtual void AfterCurrentActionChanged(Entity requester, int32_t ownerId) = 0;
};

/// Helpers for automatic tiles. Most tiles mark pending actions, and the rules of these actions look for the marks.
class AutomaticTileRules : public engine::System, public IAutoForumTileSystem {
public:
  void AfterActionUpdate(Entity, int32_t) override {}
  void AfterCurrentActionChanged(Entity, int32_t) override {}

protected:
  /// The pending actions of this kind, without the current one.
  template <typename Expected>
  std::vector<Entity> pending() const {
    return GetWorld().Entities(engine::With<Expected, PlayerID>().template Without<CurrentActionTag, DoneActionTag>());
  }
  /// The pending actions of this kind that come from a Mercator or from the fish market.
  template <typename Expected>
  std::vector<Entity> pendingTrades() const {
    return fromTraders(pending<Expected>());
  }
  /// Adds a mark to an action, with an undo record on `requester`, the action that causes the change. Returns false if
  /// the action has the mark already.
  template <typename Mark>
  bool mark(Entity requester, Entity action, const Mark& value = {}) {
    if (!GetWorld().GetSystem<AddAndRemoveComponentsSystem>().AddComponent<Mark>(requester, action, true)) return false;
    GetWorld().Put(action, value);
    return true;
  }

private:
  std::vector<Entity> fromTraders(std::vector<Entity> actions) const;
};

template <ForumTileType Type>
class AutomaticTile : public AutomaticTileRules {
public:
  static constexpr ForumTileType Tile = Type;
  ForumTileType GetForumTileTypeThatReactsWith() const final { return Type; }
};

}  // namespace game
