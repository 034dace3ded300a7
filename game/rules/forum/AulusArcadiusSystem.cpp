#include "game/rules/forum/AulusArcadiusSystem.h"

#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ForumModifiers.h"

namespace game {

bool AulusArcadiusSystem::IsMoveLegal(Entity entity) const {
  return GetWorld().Has<BuildHousesForOneSestertriiLessEachTag>(entity);
}

void AulusArcadiusSystem::LowerCitiesCostIfPossible(int32_t playerId, std::vector<CostData>& cost) const {
  if (!GetWorld().GetSystem<ForumTilesSystem>().HasPlayerTile(playerId, ForumTileType::AulusArcadius)) return;
  for (CostData& house : cost) {
    if (house.Coins > 0) --house.Coins;
  }
}

void AulusArcadiusSystem::AfterCurrentActionChanged(Entity requester, int32_t) {
  for (const Entity building :
       GetWorld().Entities(engine::With<BuildHousesE, PlayerID, CurrentActionTag>().Without<DoneActionTag>())) {
    mark<BuildHousesForOneSestertriiLessEachTag>(requester, building);
  }
}

}  // namespace game
