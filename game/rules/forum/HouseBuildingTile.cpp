#include "game/rules/forum/HouseBuildingTile.h"

#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/SourcesSystem.h"

namespace game {

bool HouseBuildingTileRules::CanTileBePlayedNow(int32_t, Entity currentExpected) {
  const auto& sources = GetWorld().GetSystem<SourcesSystem>();
  return sources.ContainsPersonalitySource(currentExpected, PersonalityType::Architect) ||
         (sources.ContainsFishMarketSourceTag(currentExpected) &&
          sources.ExpectedActionContainsComponent<BuildHousesE>());
}

void HouseBuildingTileRules::PlayForumTile(Entity requester, int32_t playerId) {
  auto& world = GetWorld();
  for (const Entity building : world.Entities(engine::With<BuildHousesE, PlayerID>().Without<DoneActionTag>())) {
    if (world.Get<PlayerID>(building).Value != playerId) continue;
    world.GetSystem<AddAndRemoveComponentsSystem>().AddComponent(tag(), requester, building, true);
  }
}

}  // namespace game
