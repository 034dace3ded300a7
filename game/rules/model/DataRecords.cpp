#include "game/rules/model/DataRecords.h"

#include "game/rules/model/EnumsLogic.h"

namespace game {

std::vector<GoodTypeWithQuantity> CostData::GoodsToList() const {
  std::vector<GoodTypeWithQuantity> list;
  for (size_t index = 0; index < Goods.size(); ++index) {
    list.push_back({EnumsLogic::ToGoodType(static_cast<int32_t>(index)), static_cast<int32_t>(Goods[index])});
  }
  return list;
}

}  // namespace game
