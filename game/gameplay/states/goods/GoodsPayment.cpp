/*
 * Works out how much of a price is open to any good, what the player could use for it, and whether
 * that leaves him a real decision.
 */
#include "game/gameplay/states/goods/GoodsPayment.h"

#include <algorithm>
#include <numeric>

#include "game/gameplay/controller/StorehousePreview.h"
#include "game/rules/model/EnumsLogic.h"

namespace game {

int32_t GoodsPayment::AnyGoods() const {
  int32_t count = 0;
  for (const auto& payment : Payments) {
    for (const auto& [good] : payment) count += good.GoodType == GoodType::ANY ? good.Quantity : 0;
  }
  return count;
}

GoodsArray GoodsPayment::LeftForAnyGoods() const {
  GoodsArray left = PlayerGoods;
  GoodsArray held = PlayerGoods;
  std::optional<GoodsArray> noSelection;
  for (const auto& payment : Payments) {
    for (const auto& [good, quantity] : GetGoodTypesToPayForExpected(noSelection, held, payment)) {
      left[EnumsLogic::ToIndex(good)] -= quantity;
    }
  }
  left[EnumsLogic::ToIndex(GoodType::FISH)] = 0;
  return left;
}

bool GoodsPayment::NeedsChoice() const {
  const int32_t needed = AnyGoods();
  if (needed < 1) return false;
  GoodsArray classic = LeftForAnyGoods();
  classic[EnumsLogic::ToIndex(GoodType::SALT)] = 0;
  // Both conditions are needed. If 2 goods are due, 3 bricks leave no choice, and neither do 1
  // brick and 1 wine, but 2 bricks and 1 wine do.
  return std::accumulate(classic.begin(), classic.end(), int64_t{0}) > needed &&
         DistinctCountGoodTypesInArray(classic) > 1;
}

}  // namespace game
