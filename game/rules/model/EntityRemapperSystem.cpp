#include "game/rules/model/EntityRemapperSystem.h"

#include <unordered_map>

#include "engine/world/World.h"
#include "game/rules/model/CustomIDSystem.h"

namespace game {

void EntityRemapperSystem::OnCreate() {
  customIDSystem = &GetWorld().GetSystem<CustomIDSystem>();
}

MoveInfo EntityRemapperSystem::GetCorrectedMoveInfo(const MoveInfo& moveInfo) const {
  MoveInfo corrected = moveInfo;
  if (moveInfo.Map.empty()) return corrected;

  std::unordered_map<Entity, Entity> here;
  for (const auto& [customId, there] : moveInfo.Map) {
    here.emplace(there, customIDSystem->GetEntityForCustomID(customId));
  }
  const auto remapEntity = [&](Entity there) {
    const auto found = here.find(there);
    return found == here.end() ? Entity{} : found->second;
  };
  for (ActionInfo& action : corrected.Actions) {
    action.ForEachAnswer([&](engine::Record& answer) { answer.Remap(remapEntity); });
  }
  return corrected;
}

}  // namespace game
