#pragma once

#include "game/windows/manager/ViewController.h"

namespace game {

/// What the player is told: what to do, what he has chosen, or why he cannot do it.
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
  engine::Event<void()> OnLeaveClicked;

  void Refresh(bool /*animating*/) override {}
  virtual int32_t GetSelectedPathIndex() const { return -1; }
  virtual int32_t GetSelectedActionIndex() const { return -1; }
  virtual bool IsAnySlotInteractable() const { return false; }
  virtual void DeselectAllSlots() {}
  /// Shows the player's token where it would go.
  virtual void AnimateSelectedCrest() {}
  virtual void RefreshCrests() {}
  /// With the coins that he would leave on his way.
  virtual void RefreshCoinsOnSlots(bool /*canMakeAction*/) {}
  virtual void RefreshLowerMessages(FishMarketMessageType /*type*/) {}
};

}  // namespace game
