#include "game/rules/forum/MamiliusSystem.h"

#include "game/rules/model/EnumsLogic.h"

namespace game {

void MamiliusSystem::LowerCost(Entity actionEntity, std::vector<CostData>& cost) const {
  if (!isTagged(actionEntity)) return;
  for (CostData& house : cost) house.Goods[EnumsLogic::ToIndex(GoodType::BRICK)] = 0;
}

}  // namespace game
