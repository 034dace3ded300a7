#pragma once

#include "game/gameplay/forum/fishmarket/FishMarketCounterView.h"
#include "game/gameplay/forum/fishmarket/FishMarketCrestContainer.h"

namespace game {

/// A spot of the fish market: its stalls, the tokens in front of them, the coins that lie there, and the coins that the
/// way to it costs.
class FishMarketSlotView : public engine::Element {
public:
  std::vector<engine::Ref<FishMarketCounterView>> Counters;
  engine::Ref<FishMarketCrestContainer> Crests;
  engine::Ref<engine::Label> Coins;
  engine::Ref<engine::Label> WayCost;
  /// The mark that is visible if the player would pass this spot on his way, and leave a coin here.
  engine::Ref<engine::Node> PassedMark;

  /// The chosen stall of this spot; null if none is chosen.
  FishMarketCounterView* SelectedCounterView() const;
  bool IsInteractable() const;
  void Deselect();

  void ShowCoins(int32_t coins);
  /// Shows what the way to this spot costs; nothing if it is free.
  void ShowWayCost(int32_t coins);
};

}  // namespace game
