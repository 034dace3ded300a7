#pragma once

#include "game/gameplay/controller/windows/IFishMarketWindow.h"
#include "game/gameplay/forum/fishmarket/FishMarketPlace.h"
#include "game/gameplay/forum/fishmarket/FishMarketWindowMessages.h"

namespace game {

class FishMarketVisit;

/// Shows the market and lets the player choose a counter. The contents are built at the first refresh, since they
/// depend on the game's market.
class FishMarketWindow : public IFishMarketWindow {
public:
  engine::Ref<engine::Node> Content;

  void Refresh() override;
  int32_t GetSelectedPathIndex() const override;
  int32_t GetSelectedActionIndex() const override;
  bool IsAnySlotInteractable() const override;
  void DeselectAllSlots() override;
  void AnimateSelectedCrest() override;
  void RefreshCrests() override;
  void RefreshCoinsOnSlots(bool canMakeAction) override;
  void RefreshLowerMessages(FishMarketMessageType type) override;
  void SelectDefaultSelectable() override;

protected:
  void OnViewOpened() override;

private:
  void build(const FishMarketPath& path);
  void refreshCounters(const FishMarketVisit& visit);
  void refreshNotice(const FishMarketVisit& visit);
  std::string describePartnersCard() const;
  void onChoiceChanged();
  /// A warning for the player before he uses a counter; empty if there is none.
  std::string warningBefore(const FishMarketVisit& visit, CounterPlace place) const;
  /// The tokens at a spot, or at the entrance for -1.
  FishMarketCrestContainer& crestsAt(int32_t spot) const;
  FishMarketCounterView* selected() const;

  engine::Ref<FishMarketPlace> place;
  engine::Ref<FishMarketWindowMessages> messages;
  int32_t player = -1;
};

void AddFishMarketWindow(engine::Node& screen);

}  // namespace game
