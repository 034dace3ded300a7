#include "game/rules/goods/ChangeStorehouseSpaceSystem.h"

#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/State.h"

namespace game {

void ChangeStorehouseSpaceSystem::OnCreate() {
  currentActionSystem = &GetWorld().GetSystem<CurrentActionSystem>();
  storehouseSystem = &GetWorld().GetSystem<StorehouseSystem>();
}

Entity ChangeStorehouseSpaceSystem::CreateChangeStorehouseSpaceEntity(int32_t playerId, int32_t changeBy) {
  return currentActionSystem->CreateExpected(playerId, ActionSkippability::CanBeSkipped,
                                             ChangeStorehouseSpaceE{changeBy});
}

Entity ChangeStorehouseSpaceSystem::storehouseOf(Entity action) const {
  return storehouseSystem->GetStorehouseEntityWithPlayerID(GetWorld().Get<PlayerID>(action).Value);
}

ActionStatus ChangeStorehouseSpaceSystem::judge(Entity action) {
  const int32_t difference = GetWorld().Get<ChangeStorehouseSpaceE>(action).Difference;
  const bool isTooSmall =
      difference < 0 && storehouseSystem->GetStorageSpaceLeft(storehouseOf(action)) + difference < 0;
  return isTooSmall ? ActionStatus::CantHaveStorageSpaceLessThanZero : ActionStatus::OK;
}

void ChangeStorehouseSpaceSystem::apply(Entity action) {
  GetWorld().Edit<StorageSpace>(storehouseOf(action)).Value +=
      GetWorld().Get<ChangeStorehouseSpaceE>(action).Difference;
}

void ChangeStorehouseSpaceSystem::revert(Entity action) {
  GetWorld().Edit<StorageSpace>(storehouseOf(action)).Value -=
      GetWorld().Get<ChangeStorehouseSpaceE>(action).Difference;
}

}  // namespace game
