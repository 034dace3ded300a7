#pragma once

#include <algorithm>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The goods in an entity's list (buffer) of elements T, which hold one good each. Empty if the entity has no such
/// list.
template <typename T>
std::vector<GoodTypeWithQuantity> GoodsIn(const engine::World& world, Entity entity) {
  std::vector<GoodTypeWithQuantity> goods;
  if (!world.Has<T>(entity)) return goods;
  for (const auto& [good] : world.GetBuffer<T>(entity)) goods.push_back(good);
  return goods;
}

/// Whether any quantity is negative. Answers may come from a changed program, and a negative payment would be a gain.
inline bool HasNegativeQuantity(const std::vector<GoodTypeWithQuantity>& goods) {
  return std::ranges::any_of(goods, [](const GoodTypeWithQuantity& good) { return good.Quantity < 0; });
}

/// The sum of all quantities, in 64 bits, since received answers may contain very large numbers.
inline int64_t CountOf(const std::vector<GoodTypeWithQuantity>& goods) {
  int64_t count = 0;
  for (const auto& good : goods) count += good.Quantity;
  return count;
}

/// The value of all goods in coins, if each of them is sold separately (two fish together are worth more).
inline int32_t BaseValueOf(const std::vector<GoodTypeWithQuantity>& goods) {
  int32_t value = 0;
  for (const auto& [good, quantity] : goods) value += quantity * EnumsLogic::GetValue(good, true);
  return value;
}

}  // namespace game
