#include "game/rules/forum/BuyGoodFromForumTileSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

Entity BuyGoodFromForumTileSystem::CreateBuyGoodFromForumTileSystemExpected(int32_t, GoodType, int32_t, int32_t) {
  return Unimplemented;
}

}  // namespace game
