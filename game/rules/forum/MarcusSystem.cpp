#include "game/rules/forum/MarcusSystem.h"

#include "game/rules/board/CitiesSystem.h"
#include "game/rules/model/EnumsLogic.h"

namespace game {

void MarcusSystem::LowerCost(Entity actionEntity, std::vector<CostData>& cost,
                             const std::vector<Entity>& chosenCities) const {
  if (!isTagged(actionEntity)) return;
  const auto& cities = GetWorld().GetSystem<CitiesSystem>();
  CostData* dearest = nullptr;
  for (size_t i = 0; i < cost.size(); ++i) {
    if (cities.GetProductionGood(chosenCities[i]).GoodType != GoodType::SALT) continue;
    if (!dearest || cost[i].Coins > dearest->Coins) dearest = &cost[i];
  }
  if (!dearest) return;
  dearest->Coins = 0;
  dearest->Goods[EnumsLogic::ToIndex(GoodType::WINE)] = 0;
}

}  // namespace game
