#pragma once

#include <algorithm>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The goods in a buffer whose elements hold one good each; none where the entity has no such buffer.
template <typename T>
std::vector<GoodTypeWithQuantity> GoodsIn(const engine::World& world, Entity entity) {
  std::vector<GoodTypeWithQuantity> goods;
  if (!world.Has<T>(entity)) return goods;
  for (const auto& [good] : world.GetBuffer<T>(entity)) goods.push_back(good);
  return goods;
}

/// Answers come from other devices, too: a negative quantity would turn a payment into a gain.
inline bool HasNegativeQuantity(const std::vector<GoodTypeWithQuantity>& goods) {
  return std::ranges::any_of(goods, [](const GoodTypeWithQuantity& good) { return good.Quantity < 0; });
}

/// Answers may name numbers whose sum needs more room.
inline int64_t CountOf(const std::vector<GoodTypeWithQuantity>& goods) {
  int64_t count = 0;
  for (const auto& good : goods) count += good.Quantity;
  return count;
}

/// What the goods are worth one by one.
inline int32_t BaseValueOf(const std::vector<GoodTypeWithQuantity>& goods) {
  int32_t value = 0;
  for (const auto& [good, quantity] : goods) value += quantity * EnumsLogic::GetValue(good, true);
  return value;
}

}  // namespace game
