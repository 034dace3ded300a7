#pragma once

#include <span>
#include <unordered_map>
#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

/// Gives board elements, cards and forum tiles numbers that are the same in every copy of a game.
class CustomIDSystem : public engine::System {
public:
  Entity CreateEntityWithCustomID(std::span<const engine::ComponentType> components);
  template <typename... T>
  Entity CreateEntityWithCustomID() {
    return CreateEntityWithCustomID(std::array{engine::ComponentTypes::Of<T>()...});
  }

  /// The next id, which is also the number of ids given so far.
  int32_t GetCustomIDCounter() const;
  /// The entity with this id, or null.
  Entity GetEntityForCustomID(int32_t customId) const;

  /// Every entity that the move's answers mention, once, with its id.
  std::vector<EntityCustomIDPair> GetMap(const MoveInfo& moveInfo) const;

protected:
  void OnCreate() override;

private:
  bool isGiven(int32_t customId) const;

  Entity counterEntity;
  std::unordered_map<int32_t, Entity> entitiesCached;
};

}  // namespace game
