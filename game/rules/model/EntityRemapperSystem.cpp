#include "game/rules/model/EntityRemapperSystem.h"

#include <algorithm>

#include "engine/world/World.h"
#include "game/rules/model/CustomIDSystem.h"

namespace game {

void EntityRemapperSystem::OnCreate() {
  customIDSystem = &GetWorld().GetSystem<CustomIDSystem>();
}

MoveInfo EntityRemapperSystem::GetCorrectedMoveInfo(const MoveInfo& moveInfo) const {
  MoveInfo corrected = moveInfo;
  if (moveInfo.Map.empty()) return corrected;

  const auto entries = customIDSystem->GetRemapInfo(moveInfo.Map);
  const auto remapEntity = [&](Entity worldAEntity) {
    const auto entry = std::ranges::find(entries, worldAEntity, &EntityRemapEntry::WorldAEntity);
    return entry == entries.end() ? Entity{} : entry->WorldBEntity;
  };
  for (ActionInfo& action : corrected.Actions) {
    action.ForEachAnswer([&](engine::Record& answer) { answer.Remap(remapEntity); });
  }
  return corrected;
}

}  // namespace game
