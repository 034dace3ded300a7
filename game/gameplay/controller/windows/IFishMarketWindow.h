#pragma once

#include <functional>

#include "game/windows/manager/ViewController.h"

namespace game {

/// Why the player cannot do what he chose.
enum class FishMarketMessageType : int32_t {
  Invalid,
  ChooseCounter,
  CounterChoosen,
  CantAfford,
  NoMoreActions,
  AlreadyUsed,
  AlreadySkipped,
};

/// The window of the fish market. A spot on its path has counters; -1 stands for none.
class IFishMarketWindow : public ViewController {
public:
  engine::Event<void()> OnSelectedSlotChanged;

  void Refresh(bool /*animating*/) override {}
  virtual int32_t GetSelectedPathIndex() const { return -1; }
  virtual int32_t GetSelectedActionIndex() const { return -1; }
  virtual bool IsAnySlotInteractable() const { return false; }
  virtual void DeselectAllSlots() {}
  virtual void AnimateSelectedCrest() {}
  virtual void RefreshCrests() {}
  virtual void RefreshCoinsOnSlots(bool /*canMakeAction*/) {}
  /// At once, in order from that spot on.
  virtual void RefreshPositions(int32_t /*startIndex*/) {}
  virtual void RefreshPositions(int32_t /*startIndex*/, bool /*animating*/, std::function<void()> finished,
                                std::function<void()> orderRefreshed) {
    if (orderRefreshed) orderRefreshed();
    if (finished) finished();
  }
  virtual void RefreshLowerMessages(FishMarketMessageType /*type*/) {}
};

}  // namespace game
