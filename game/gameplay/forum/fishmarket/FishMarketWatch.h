#pragma once

#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/forum/fishmarket/FishMarketWindow.h"

namespace game {

/// Shows where others go while the fish market is open. What the player is about to choose stays.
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
