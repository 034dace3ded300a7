#pragma once

#include "game/windows/manager/ViewController.h"

namespace game {

/// The message in the window of the fish market. It tells the player what to do, what he has chosen, or why he can't
/// choose it.
enum class FishMarketMessageType : int32_t {
  Invalid,
  ChooseCounter,
  CounterChoosen,
  LacksFish,
  LacksCoins,
  /// The player lacks the other goods that the counter costs in addition to fish.
  LacksGoods,
  /// The counter sells cards, and the player can't pay for any.
  LacksCard,
  /// The counter places a colonist, but all colonists of the player are on the board.
  LacksColonist,
  /// The counter places a colonist, but there is no free place where the colonist could start.
  LacksPlace,
  NoMoreActions,
  AlreadyUsed,
  AlreadySkipped,
};

/// The window of the fish market. It shows a path of spots, and at each spot its counters, where players act. The index
/// -1 stands for none.
class IFishMarketWindow : public ViewController {
public:
  struct StandIn;

  engine::Event<void()> OnSelectedSlotChanged;
  engine::Event<void()> OnLeaveClicked;

  virtual int32_t GetSelectedPathIndex() const = 0;
  virtual int32_t GetSelectedActionIndex() const = 0;
  virtual bool IsAnySlotInteractable() const = 0;
  virtual void DeselectAllSlots() = 0;
  /// Shows the player's token on the selected spot.
  virtual void AnimateSelectedCrest() = 0;
  virtual void RefreshCrests() = 0;
  /// Updates the coins on the spots, including the coins that the player would leave on the way to the selected spot.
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
