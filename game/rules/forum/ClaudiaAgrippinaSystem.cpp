#include "game/rules/forum/ClaudiaAgrippinaSystem.h"

#include "game/rules/goods/ChangeStorehouseSpaceSystem.h"
#include "game/rules/goods/GainGoodSystem.h"

namespace game {

bool ClaudiaAgrippinaSystem::CanTileBePlayedNow(int32_t, Entity) {
  return false;
}

std::vector<Entity> ClaudiaAgrippinaSystem::createActions(int32_t playerId) {
  auto& world = GetWorld();
  return {world.GetSystem<ChangeStorehouseSpaceSystem>().CreateChangeStorehouseSpaceEntity(playerId, StorehouseChange),
          world.GetSystem<GainGoodSystem>().CreateGainGoodExpected(playerId, GoodTypeWithQuantity{GoodType::BRICK, 1},
                                                                   PersonalityType::NoType)};
}

}  // namespace game
