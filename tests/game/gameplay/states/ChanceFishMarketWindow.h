#pragma once

#include <random>

#include "game/gameplay/controller/windows/IFishMarketWindow.h"

namespace game {

/// A fish market window that selects random counters. After each message about the selection, it selects another
/// counter.
class ChanceFishMarketWindow : public IFishMarketWindow::StandIn {
public:
  ViewState State() const override { return ViewState::OPENED; }
  void Refresh() override { choose(); }
  int32_t GetSelectedPathIndex() const override { return spot; }
  int32_t GetSelectedActionIndex() const override { return counter; }
  void RefreshLowerMessages(FishMarketMessageType /*type*/) override { choose(); }

protected:
  void OnCreated() override {}

private:
  void choose() {
    // Sometimes no counter is selected.
    spot = static_cast<int32_t>(random() % 11) - 1;
    counter = spot == -1 ? -1 : static_cast<int32_t>(random() % 2);
    OnSelectedSlotChanged();
  }

  std::mt19937 random;
  int32_t spot = -1;
  int32_t counter = -1;
};

}  // namespace game
