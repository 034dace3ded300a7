#include "game/rules/goods/PayGoodsSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity PayGoodsSystem::CreatePayGoodsExpected(int32_t, const GoodTypeWithQuantity&) {
  return Unimplemented;
}

Entity PayGoodsSystem::CreatePayGoodsExpected(int32_t, const std::vector<GoodTypeWithQuantity>&) {
  return Unimplemented;
}

}  // namespace game
