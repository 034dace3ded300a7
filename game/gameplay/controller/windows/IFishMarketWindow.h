#pragma once

#include "engine/motion/Ticket.h"
#include "game/gameplay/controller/windows/IChoiceWindow.h"

namespace game {

/// The message in the window of the fish market. It tells the player what to do, what he has chosen, or why he can't
/// choose it.
enum class FishMarketMessageType : int32_t {
  Invalid,
  ChooseCounter,
  CounterChoosen,
  /// The player lacks something that the counter needs: fish, coins, other goods or colonists.
  CantAfford,
  NoMoreActions,
  AlreadyUsed,
  AlreadySkipped,
};

/// The window of the fish market. It shows a path of spots, and at each spot its counters, where players act. The index
/// -1 stands for none.
class IFishMarketWindow : public IChoiceWindow {
public:
  struct StandIn;

  engine::Event<void()> OnSelectedSlotChanged;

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
  /// Shows the path from this spot on.
  virtual void RefreshPositions(int32_t startIndex) = 0;
  /// Like RefreshPositions, but fades the spots out and in. The returned ticket is settled at the end.
  virtual engine::Ticket AnimatePositions(int32_t startIndex) = 0;
};

struct IFishMarketWindow::StandIn : ChoiceWindowStandIn<IFishMarketWindow> {
  int32_t GetSelectedPathIndex() const override { return -1; }
  int32_t GetSelectedActionIndex() const override { return -1; }
  bool IsAnySlotInteractable() const override { return false; }
  void DeselectAllSlots() override {}
  void AnimateSelectedCrest() override {}
  void RefreshCrests() override {}
  void RefreshCoinsOnSlots(bool) override {}
  void RefreshLowerMessages(FishMarketMessageType) override {}
  void RefreshPositions(int32_t) override {}
  engine::Ticket AnimatePositions(int32_t) override { return {}; }
};

}  // namespace game
