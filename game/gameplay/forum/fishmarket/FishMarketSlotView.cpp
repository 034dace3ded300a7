#include "game/gameplay/forum/fishmarket/FishMarketSlotView.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/services/texts/PictureInText.h"

namespace game {

namespace {

void showCoins(engine::Label& label, bool isShown, std::string_view sign, int32_t coins) {
  label.GetNode().Parent()->SetActive(isShown);
  label.SetText(fmt::format("{}{}{}", sign, coins, CoinInText));
}

}  // namespace

FishMarketCounterView* FishMarketSlotView::SelectedCounterView() const {
  const auto found = std::ranges::find_if(Counters, [](const auto& counter) { return counter->IsOn(); });
  return found == Counters.end() ? nullptr : found->Get();
}

bool FishMarketSlotView::IsInteractable() const {
  return std::ranges::any_of(Counters, [](const auto& counter) { return counter->IsAvailable(); });
}

void FishMarketSlotView::Deselect() {
  for (const auto& counter : Counters) counter->SetOn(false);
}

void FishMarketSlotView::ShowCoins(int32_t coins) {
  showCoins(*Coins, coins > 0, "+", coins);
}

void FishMarketSlotView::ShowWayCost(int32_t coins) {
  showCoins(*WayCost, coins > 0, "−", coins);
}

}  // namespace game
