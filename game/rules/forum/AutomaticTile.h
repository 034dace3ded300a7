#pragma once

#include "engine/world/World.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"

namespace game {

/// The rules of a forum tile that acts by itself as long as somebody owns it.
class IAutoForumTileSystem {
public:
  virtual ~IAutoForumTileSystem() = default;
  virtual ForumTileType GetForumTileTypeThatReactsWith() const = 0;
  /// After each action of the owner, before it leaves the expected list.
  virtual void AfterActionUpdate(Entity currentAction, int32_t ownerId) = 0;
  /// Whenever the owner has a new current action.
  virtual void AfterCurrentActionChanged(Entity requester, int32_t ownerId) = 0;
};

/// What automatic tiles share. Most of them put a mark on actions that are still to come, which changes how these work.
class AutomaticTileRules : public engine::System, public IAutoForumTileSystem {
public:
  void AfterActionUpdate(Entity, int32_t) override {}
  void AfterCurrentActionChanged(Entity, int32_t) override {}

protected:
  /// Actions of a kind that nobody has to answer yet.
  template <typename Expected>
  std::vector<Entity> pending() const {
    return GetWorld().Entities(engine::With<Expected, PlayerID>().template Without<CurrentActionTag, DoneActionTag>());
  }
  /// Those that come from a Mercator or from the fish market.
  template <typename Expected>
  std::vector<Entity> pendingTrades() const {
    return fromTraders(pending<Expected>());
  }
  /// Marks an action, once, and records it on the requester.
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
