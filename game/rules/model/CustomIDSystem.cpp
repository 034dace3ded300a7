#include "game/rules/model/CustomIDSystem.h"

#include <algorithm>

#include "engine/world/World.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/rules/model/State.h"

namespace game {

void CustomIDSystem::OnCreate() {
  auto& world = GetWorld();
  counterEntity = world.Last(engine::With<CustomIDSystemCounter>());
  if (!counterEntity) counterEntity = world.Create<CustomIDSystemCounter>();

  for (const Entity entity : world.Entities(engine::With<CustomID>())) {
    const int32_t id = world.Get<CustomID>(entity).Value;
    if (!isGiven(id)) throw engine::WorldError("an entity has an id that was never given");
    entitiesCached[id] = entity;
  }
}

bool CustomIDSystem::isGiven(int32_t customId) const {
  return customId >= 0 && customId < GetCustomIDCounter();
}

Entity CustomIDSystem::CreateEntityWithCustomID(std::span<const engine::ComponentType> components) {
  auto& world = GetWorld();
  const Entity entity = world.Create(components);
  const int32_t id = GetCustomIDCounter();
  world.Put(entity, CustomID{id});
  entitiesCached[id] = entity;
  ++world.Edit<CustomIDSystemCounter>(counterEntity).Value;
  return entity;
}

int32_t CustomIDSystem::GetCustomIDCounter() const {
  return GetWorld().Get<CustomIDSystemCounter>(counterEntity).Value;
}

Entity CustomIDSystem::GetEntityForCustomID(int32_t customId) const {
  const auto found = entitiesCached.find(customId);
  return found == entitiesCached.end() ? Entity{} : found->second;
}

std::vector<EntityCustomIDPair> CustomIDSystem::GetMap(const MoveInfo& moveInfo) const {
  std::vector<EntityCustomIDPair> map;
  const auto addReferred = [&](const engine::Record& answer) {
    for (const Entity entity : answer.Entities()) {
      if (!entity || std::ranges::find(map, entity, &EntityCustomIDPair::Entity) != map.end()) continue;
      if (GetWorld().Has<CustomID>(entity)) {
        map.push_back({GetWorld().Get<CustomID>(entity).Value, entity});
      } else {
        DebugLogger_core::LogError("An entity that is referred to has no CustomID");
      }
    }
  };
  for (const ActionInfo& action : moveInfo.Actions) action.ForEachAnswer(addReferred);
  return map;
}

}  // namespace game
