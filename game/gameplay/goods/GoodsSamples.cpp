#include "engine/interface/LineGroup.h"
#include "game/gameplay/goods/AddGoods.h"
#include "game/gameplay/goods/GoodToggle.h"
#include "game/gameplay/goods/payment/PaymentSamples.h"
#include "game/gameplay/goods/trade/TradeSamples.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/windows/look/Controls.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

/// Shows a toggle for each kind of good: some are chosen, and some aren't available.
void addToggles(engine::Node& screen) {
  engine::Node& row = look::AddRow(screen, "Goods", 12, {20, 20, 20, 20});
  for (int32_t index = 1; index <= 7; ++index) {
    auto& toggle = AddGoodToggle(row, "Good", {130, 150});
    toggle.SetGood({EnumsLogic::ToGoodType(index), 2});
    if (index % 2 == 0) toggle.SetNumber(std::to_string(index));
    if (index % 3 != 0) toggle.SetPrice("6/7 <icon=ic_coin>");
    toggle.SetOn(index % 4 == 0);
    toggle.SetCustomInteractable(index < 6);
  }
}

}  // namespace

void AddGoodsSamples(Samples& samples) {
  samples.AddView("Game/Good toggles", addToggles);
  AddPaymentSamples(samples);
  AddTradeSamples(samples);
}

}  // namespace game
