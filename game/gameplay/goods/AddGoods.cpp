#include "game/gameplay/goods/AddGoods.h"

namespace game {

void AddGoods(engine::Node& /*parent*/) {}

}  // namespace game
