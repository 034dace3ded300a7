#include "game/rules/board/BonusFoodProvinceSystem.h"

#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/State.h"

namespace game {

std::map<int32_t, Entity> BonusFoodProvinceSystem::ring() const {
  std::map<int32_t, Entity> provinces;
  for (const Entity province : GetWorld().Entities(engine::With<BonusFoodProvince>())) {
    provinces.emplace(GetWorld().Get<BonusFoodProvince>(province).Order, province);
  }
  return provinces;
}

Entity BonusFoodProvinceSystem::GetActualBonusFoodProvince() const {
  return GetWorld().Last(engine::With<BonusFoodProvince, BonusFoodActiveProvinceTag>());
}

Entity BonusFoodProvinceSystem::GetPreviousBonusFoodProvince() const {
  return neighbour(-1);
}

Entity BonusFoodProvinceSystem::neighbour(int32_t step) const {
  const Entity marked = GetActualBonusFoodProvince();
  if (!marked) return {};
  const auto provinces = ring();
  const auto size = static_cast<int32_t>(provinces.size());
  const auto found = provinces.find((GetWorld().Get<BonusFoodProvince>(marked).Order + step + size) % size);
  return found == provinces.end() ? Entity{} : found->second;
}

bool BonusFoodProvinceSystem::MoveBonusFoodToNextProvince(Entity requester, bool addResult) {
  const Entity next = neighbour(1);
  if (!next) return false;
  auto& components = GetWorld().GetSystem<AddAndRemoveComponentsSystem>();
  components.RemoveComponent<BonusFoodActiveProvinceTag>(requester, GetActualBonusFoodProvince(), addResult);
  components.AddComponent<BonusFoodActiveProvinceTag>(requester, next, addResult);
  return true;
}

}  // namespace game
