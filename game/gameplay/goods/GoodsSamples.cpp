#include "game/gameplay/goods/AddGoods.h"

namespace game {

void AddGoodsSamples(Samples& /*samples*/) {}

}  // namespace game
