#pragma once

#include "game/gameplay/forum/fishmarket/FishMarketCounterView.h"
#include "game/gameplay/forum/fishmarket/FishMarketCrestContainer.h"

namespace game {

/// A spot of the fish market: its counters, the tokens in front of them, and the coins that lie there.
class FishMarketSlotView : public engine::Element {
public:
  std::vector<engine::Ref<FishMarketCounterView>> Counters;
  engine::Ref<FishMarketCrestContainer> Crests;
  engine::Ref<engine::Label> Coins;
  /// The coin that the player would leave here, because his token passes this spot on the way to the chosen one.
  engine::Ref<engine::Label> PassingCost;
  /// The arrow to the next slot.
  engine::Ref<engine::Node> Arrow;

  /// The chosen counter of this spot; null if none is chosen.
  FishMarketCounterView* SelectedCounterView() const;
  bool IsInteractable() const;
  void Deselect();

  void ShowCoins(int32_t coins);
  void SetPassed(bool isPassed) { PassingCost->GetNode().Parent()->SetActive(isPassed); }
};

}  // namespace game
