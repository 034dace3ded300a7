#include "game/gameplay/goods/AddGoods.h"

#include "game/gameplay/goods/payment/GoodSelectionViewController.h"
#include "game/gameplay/goods/payment/SelectSingleGoodWindow.h"
#include "game/gameplay/goods/payment/TradingPostWindow.h"
#include "game/gameplay/goods/trade/BuyStartingGoodsWindow.h"
#include "game/gameplay/goods/trade/FinalSaleGoodsController.h"
#include "game/gameplay/goods/trade/SellGoodsFromExpectedGainGoodsController.h"
#include "game/gameplay/goods/trade/TradeController.h"

namespace game {

void AddGoods(engine::Node& parent) {
  AddGoodSelectionWindow(parent);
  AddSelectSingleGoodWindow(parent);
  AddTradingPostWindow(parent);
  AddTradeWindow(parent);
  AddBuyStartingGoodsWindow(parent);
  AddSellOrKeepWindow(parent);
  AddFinalSaleWindow(parent);
}

}  // namespace game
