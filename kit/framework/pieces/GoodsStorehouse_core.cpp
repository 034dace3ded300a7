#include "kit/framework/pieces/GoodsStorehouse_core.h"

#include <numeric>

namespace game {

int32_t GoodsStorehouse_core::GetTotalGoodsCount() const {
  return std::accumulate(Goods.begin(), Goods.end(), 0);
}

std::vector<int32_t> GoodsStorehouse_core::GetDifferentGoodsList() const {
  std::vector<int32_t> kinds;
  for (int32_t kind = 0; kind < Goods.Count(); ++kind) {
    if (Goods[kind] > 0) kinds.push_back(kind);
  }
  return kinds;
}

std::vector<int32_t> GoodsStorehouse_core::ToList() const {
  std::vector<int32_t> goods;
  for (const int32_t kind : GetDifferentGoodsList()) goods.insert(goods.end(), Goods[kind], kind);
  return goods;
}

bool GoodsStorehouse_core::AddGood(int32_t goodType, int32_t goodAmount) {
  if (int64_t{GetGoodCount(goodType)} + goodAmount > GetCapacityForGoodType(goodType)) return false;
  return SetGood(goodType, GetGoodCount(goodType) + goodAmount);
}

bool GoodsStorehouse_core::RemoveGood(int32_t goodType, int32_t goodAmount) {
  if (int64_t{GetGoodCount(goodType)} - goodAmount < 0) return false;
  return SetGood(goodType, GetGoodCount(goodType) - goodAmount);
}

bool GoodsStorehouse_core::SetGood(int32_t goodType, int32_t valueToSet) {
  if (!isGoodIndexInRange(goodType)) return false;
  Goods.List[goodType] = valueToSet;
  return true;
}

bool GoodsStorehouse_core::Contains(const std::vector<int32_t>& otherGoods) const {
  return std::ranges::equal(Goods, otherGoods, std::ranges::greater_equal());
}

bool GoodsStorehouse_core::change(const std::vector<int32_t>& otherGoods, int32_t sign) {
  if (otherGoods.size() != Goods.List.size()) return false;
  for (size_t kind = 0; kind < otherGoods.size(); ++kind) Goods.List[kind] += sign * otherGoods[kind];
  return true;
}

}  // namespace game
