#pragma once

#include <limits>

#include "kit/framework/records/DozezList_core.h"
#include "kit/framework/records/Entity_core.h"

namespace game {

/// Counts goods by their type. The types are numbered from 0. Other types have the count 0 and can't be added.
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
  /// The types of which there is at least one good.
  std::vector<int32_t> GetDifferentGoodsList() const;
  /// The type of each single good, sorted.
  std::vector<int32_t> ToList() const;

  // These functions return false and change nothing if there is no room for the goods, or if there are too few.
  bool AddGood(int32_t goodType, int32_t goodAmount);
  bool RemoveGood(int32_t goodType, int32_t goodAmount);
  bool SetGood(int32_t goodType, int32_t valueToSet);

  // These functions return false if `otherGoods` has another number of types. Adding and removing don't check the room
  // and the count: call Contains before removing.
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
