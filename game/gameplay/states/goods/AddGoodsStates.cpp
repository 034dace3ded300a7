#include "game/gameplay/states/goods/AddGoodsStates.h"

#include "game/gameplay/controller/InputStates.h"

namespace game {

void AddGoodsStates(InputStates& /*states*/) {}

}  // namespace game
