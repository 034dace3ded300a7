#pragma once

#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/forum/fishmarket/FishMarketWindow.h"

namespace game {

/// Updates the tokens and coins in the open window when other players move. While the player has chosen a counter,
/// nothing is updated, so that his choice stays visible.
class FishMarketWatch : public engine::Component, public IVisibleView {
public:
  engine::Ref<FishMarketWindow> Window;

  void Refresh() override {
    if (Window->State() != ViewState::OPENED || Window->GetSelectedPathIndex() != -1) return;
    Window->RefreshCrests();
    Window->RefreshCoinsOnSlots(false);
  }
};

}  // namespace game
