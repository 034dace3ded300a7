#include "game/rules/goods/StorehouseSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity StorehouseSystem::GetStorehouseEntityWithPlayerID(int32_t) const {
  return Unimplemented;
}

int32_t StorehouseSystem::GetGoodCount(Entity, GoodType) const {
  return Unimplemented;
}

int32_t StorehouseSystem::GetGoodCount(Entity) const {
  return Unimplemented;
}

GoodsArray StorehouseSystem::GetGoodsAsArray(Entity) const {
  return Unimplemented;
}

bool StorehouseSystem::CanFullfillCost(Entity, const GoodsArray&) const {
  return Unimplemented;
}

bool StorehouseSystem::CanFullfillCost(Entity, const std::vector<GoodTypeWithQuantity>&) const {
  return Unimplemented;
}

bool StorehouseSystem::ContainsSpecifiedGoods(Entity, const std::vector<GoodTypeWithQuantity>&) const {
  return Unimplemented;
}

int32_t StorehouseSystem::GetStorageSpaceLeft(Entity) const {
  return Unimplemented;
}

bool StorehouseSystem::CanStorehouseContainsAdditionalGoods(Entity, const GoodsArray&) const {
  return Unimplemented;
}

void StorehouseSystem::AddGoods(Entity, const GoodTypeWithQuantity&) {}

void StorehouseSystem::RemoveGoods(Entity, const GoodTypeWithQuantity&) {}

bool StorehouseSystem::RemoveColonist(Entity, Entity, ColonistType, bool) {
  return Unimplemented;
}

Entity StorehouseSystem::CreateStorehouse(int32_t) {
  return Unimplemented;
}

void StorehouseSystem::SetupDefaultStorehouseValues() {}

void StorehouseSystem::SetupAlternativeStartStorehouseValues() {}

void StorehouseSystem::UndoResult(Entity) {}

}  // namespace game
