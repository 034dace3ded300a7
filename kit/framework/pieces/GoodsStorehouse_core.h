#pragma once

#include <limits>

#include "kit/framework/records/DozezList_core.h"
#include "kit/framework/records/Entity_core.h"

namespace game {

/// Counts goods by kind. Kinds are numbered from 0; any other kind has no goods here, and refuses all.
class GoodsStorehouse_core : public RecordOf<GoodsStorehouse_core, Component_core> {
public:
  GoodsStorehouse_core() = default;
  explicit GoodsStorehouse_core(int32_t maxGoodsTypes) : Goods{std::vector<int32_t>(maxGoodsTypes)} {}

  DozezList_core<int32_t> Goods;
  using Contents = FieldsOf<&GoodsStorehouse_core::Goods>;

  virtual int32_t GetCapacityForGoodType(int32_t /*goodType*/) const { return std::numeric_limits<int32_t>::max(); }

  bool isGoodIndexInRange(int32_t goodType) const { return goodType >= 0 && goodType < Goods.Count(); }
  int32_t GetGoodCount(int32_t goodType) const { return isGoodIndexInRange(goodType) ? Goods[goodType] : 0; }
  int32_t GetTotalGoodsCount() const;
  int32_t GetDifferentGoodsCount() const { return static_cast<int32_t>(GetDifferentGoodsList().size()); }
  /// The kinds of which there are any.
  std::vector<int32_t> GetDifferentGoodsList() const;
  /// The kind of each single good.
  std::vector<int32_t> ToList() const;

  // False where the goods have no room or are not there: then nothing changes.
  bool AddGood(int32_t goodType, int32_t goodAmount);
  bool RemoveGood(int32_t goodType, int32_t goodAmount);
  bool SetGood(int32_t goodType, int32_t valueToSet);

  // With as many kinds only. Whoever must not take more than there is asks Contains first.
  bool Contains(const std::vector<int32_t>& otherGoods) const;
  bool Contains(const GoodsStorehouse_core& other) const { return Contains(other.Goods.List); }
  bool AddGoods(const std::vector<int32_t>& otherGoods) { return change(otherGoods, 1); }
  bool AddGoods(const GoodsStorehouse_core& other) { return AddGoods(other.Goods.List); }
  bool RemoveGoods(const std::vector<int32_t>& otherGoods) { return change(otherGoods, -1); }
  bool RemoveGoods(const GoodsStorehouse_core& other) { return RemoveGoods(other.Goods.List); }

private:
  bool change(const std::vector<int32_t>& otherGoods, int32_t sign);
};

}  // namespace game
