#pragma once

#include "game/gameplay/forum/fishmarket/FishMarketCounterView.h"
#include "game/gameplay/forum/fishmarket/FishMarketCrestContainer.h"

namespace game {

/// A spot of the fish market: its stalls, the tokens before them, the coins that lie there and what the way costs.
class FishMarketSlotView : public engine::Element {
public:
  std::vector<engine::Ref<FishMarketCounterView>> Counters;
  engine::Ref<FishMarketCrestContainer> Crests;
  engine::Ref<engine::Label> Coins;
  engine::Ref<engine::Label> WayCost;
  /// The player would pass here and leave a coin.
  engine::Ref<engine::Node> PassedMark;

  /// None while nothing is chosen here.
  FishMarketCounterView* SelectedCounterView() const;
  bool IsInteractable() const;
  void Deselect();

  void ShowCoins(int32_t coins);
  /// Nothing is seen where the way is free.
  void ShowWayCost(int32_t coins);
};

}  // namespace game
