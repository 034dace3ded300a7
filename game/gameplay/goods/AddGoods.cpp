#include "game/gameplay/goods/AddGoods.h"

#include "game/gameplay/goods/payment/GoodSelectionViewController.h"
#include "game/gameplay/goods/payment/SelectSingleGoodWindow.h"
#include "game/gameplay/goods/payment/TradingPostWindow.h"

namespace game {

void AddGoods(engine::Node& parent) {
  AddGoodSelectionWindow(parent);
  AddSelectSingleGoodWindow(parent);
  AddTradingPostWindow(parent);
}

}  // namespace game
