#include "game/rules/forum/MamercusSystem.h"

#include <algorithm>

namespace game {

void MamercusSystem::LowerCost(Entity actionEntity, std::vector<CostData>& cost) const {
  if (isTagged(actionEntity) && !cost.empty()) std::ranges::max_element(cost, {}, &CostData::Coins)->Coins = 0;
}

}  // namespace game
