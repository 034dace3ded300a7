#pragma once

#include <random>

#include "game/gameplay/controller/windows/IBuyStartingGoodsWindow.h"
#include "game/gameplay/controller/windows/ISellGoodsFromExpectedGainGoodsController.h"
#include "game/gameplay/controller/windows/ITradeController.h"
#include "game/rules/model/EnumsLogic.h"

namespace game {

// Windows with a new random choice in each frame. Not every choice is legal.

struct ChanceTradeWindow : ITradeController::StandIn {
  GoodType CurrentSelectedGood() const override { return good; }
  int32_t CurrentGoodCount() const override { return count; }
  TradeActionType TradeType() const override { return direction; }
  void OnUpdate() override {
    good = EnumsLogic::ToGoodType(1 + static_cast<int32_t>(random() % 5));
    count = static_cast<int32_t>(random() % 4);
    direction = static_cast<TradeActionType>(random() % 3);
  }

private:
  std::mt19937 random;
  GoodType good = GoodType::NONE;
  int32_t count = 0;
  TradeActionType direction = TradeActionType::NoType;
};

struct ChanceSellOrKeepWindow : ISellGoodsFromExpectedGainGoodsController::StandIn {
  void OnUpdate() override { (random() % 2 == 0 ? OnKeepClicked : OnSellClicked)(); }

private:
  std::mt19937 random;
};

struct ChanceStartingGoodsWindow : IBuyStartingGoodsWindow::StandIn {
  GoodsArray SelectedGoods() const override { return goods; }
  int32_t GetStorageSpaceTaken() const override { return goods == GoodsArray{} ? 0 : 1; }
  void OnUpdate() override {
    goods = {};
    if (random() % 3 > 0) goods[1 + random() % 5] = 1;
  }

private:
  std::mt19937 random;
  GoodsArray goods{};
};

}  // namespace game
