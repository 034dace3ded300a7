#pragma once

#include "game/windows/manager/ViewController.h"

namespace game {

/// What the player is told: what to do, what he has chosen, or why he cannot do it.
enum class FishMarketMessageType : int32_t {
  Invalid,
  ChooseCounter,
  CounterChoosen,
  LacksFish,
  LacksCoins,
  /// Those that a stand asks for beside the fish.
  LacksGoods,
  /// It sells cards, and there is none that he could pay for.
  LacksCard,
  /// It sends a colonist to the board, and all of the player's are there already.
  LacksColonist,
  /// None of the player's colonists could begin anywhere.
  LacksPlace,
  NoMoreActions,
  AlreadyUsed,
  AlreadySkipped,
};

/// The window of the fish market. A spot on its path has counters; -1 stands for none.
class IFishMarketWindow : public ViewController {
public:
  struct StandIn;

  engine::Event<void()> OnSelectedSlotChanged;
  engine::Event<void()> OnLeaveClicked;

  virtual int32_t GetSelectedPathIndex() const = 0;
  virtual int32_t GetSelectedActionIndex() const = 0;
  virtual bool IsAnySlotInteractable() const = 0;
  virtual void DeselectAllSlots() = 0;
  /// Shows the player's token where it would go.
  virtual void AnimateSelectedCrest() = 0;
  virtual void RefreshCrests() = 0;
  /// With the coins that he would leave on his way.
  virtual void RefreshCoinsOnSlots(bool canMakeAction) = 0;
  virtual void RefreshLowerMessages(FishMarketMessageType type) = 0;
};

struct IFishMarketWindow::StandIn : IFishMarketWindow {
  int32_t GetSelectedPathIndex() const override { return -1; }
  int32_t GetSelectedActionIndex() const override { return -1; }
  bool IsAnySlotInteractable() const override { return false; }
  void DeselectAllSlots() override {}
  void AnimateSelectedCrest() override {}
  void RefreshCrests() override {}
  void RefreshCoinsOnSlots(bool) override {}
  void RefreshLowerMessages(FishMarketMessageType) override {}
};

}  // namespace game
