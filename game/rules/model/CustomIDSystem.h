#pragma once

#include <span>
#include <unordered_map>
#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

/// Gives places, cards and forum tiles custom ids, which are the same in every copy of a game (entities aren't).
class CustomIDSystem : public engine::System {
public:
  Entity CreateEntityWithCustomID(std::span<const engine::ComponentType> components);
  template <typename... T>
  Entity CreateEntityWithCustomID() {
    return CreateEntityWithCustomID(std::array{engine::ComponentTypes::Of<T>()...});
  }

  /// The next free id, which is also the number of ids in use.
  int32_t GetCustomIDCounter() const;
  /// The entity with this id, or null.
  Entity GetEntityForCustomID(int32_t customId) const;

  /// All entities in the move's answers with their custom ids, without duplicates.
  std::vector<EntityCustomIDPair> GetMap(const MoveInfo& moveInfo) const;

protected:
  void OnCreate() override;

private:
  bool isGiven(int32_t customId) const;

  Entity counterEntity;
  std::unordered_map<int32_t, Entity> entitiesCached;
};

}  // namespace game
