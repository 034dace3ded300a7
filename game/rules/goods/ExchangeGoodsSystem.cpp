#include "game/rules/goods/ExchangeGoodsSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity ExchangeGoodsSystem::CreateExchangeGoodsExpected(int32_t, GoodType, GoodType, int32_t) {
  return Unimplemented;
}

}  // namespace game
