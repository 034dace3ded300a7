#pragma once

#include "game/gameplay/controller/windows/IFishMarketWindow.h"
#include "game/gameplay/forum/fishmarket/FishMarketRow.h"
#include "game/gameplay/forum/fishmarket/FishMarketWindowMessages.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

class FishMarketVisit;

/// Shows the market and lets the player choose a counter. The row of slots is built at the first refresh, since it
/// depends on the game's market.
class FishMarketWindow : public IFishMarketWindow {
public:
  // Parts, which are set when the view is built.
  engine::Ref<TextWithIcon> Header;
  engine::Ref<engine::Node> RowPlace;
  engine::Ref<FishMarketWindowMessages> Messages;

  /// Arranges the counters in this space.
  void FitRow(const glm::vec2& room);

  void Open(bool animating) override;
  void Refresh() override;
  int32_t GetSelectedPathIndex() const override;
  int32_t GetSelectedActionIndex() const override;
  UnconfirmedChoice GetChoice() const override;
  void ChooseAgain(const UnconfirmedChoice& choice) override;
  bool IsAnySlotInteractable() const override;
  void DeselectAllSlots() override;
  void AnimateSelectedCrest() override;
  void RefreshCrests() override;
  void RefreshCoinsOnSlots(bool canMakeAction) override;
  void RefreshLowerMessages(FishMarketMessageType type) override;
  void RefreshPositions(int32_t startIndex) override;
  engine::Ticket AnimatePositions(int32_t startIndex) override;
  void SelectDefaultSelectable() override;

protected:
  void OnViewOpened() override;

private:
  void build(const FishMarketPath& path);
  void refreshCounters(const FishMarketVisit& visit);
  void onChoiceChanged();
  /// The tokens at a spot, or in the starting space for -1.
  FishMarketCrestContainer& crestsAt(int32_t spot) const;
  FishMarketCounterView* selected() const;

  engine::Ref<FishMarketRow> row;
  glm::vec2 rowRoom{0};
  int32_t player = -1;
};

void AddFishMarketWindow(engine::Node& screen);

}  // namespace game
