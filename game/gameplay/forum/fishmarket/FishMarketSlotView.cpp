/*
 * Answers questions about a spot by asking its counters each time, so no copy of the choice can
 * become outdated.
 */
#include "game/gameplay/forum/fishmarket/FishMarketSlotView.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/services/texts/PictureInText.h"

namespace game {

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
  // Hides the label's parent, which is the arrow behind the text; otherwise an empty arrow would
  // remain at spots without coins.
  Coins->GetNode().Parent()->SetActive(coins > 0);
  Coins->SetText(fmt::format("+{}{}", coins, CoinInText));
}

}  // namespace game
