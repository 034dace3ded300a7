#pragma once

#include <vector>

#include "engine/interface/Toggle.h"
#include "game/gameplay/controller/panels/IProvinceSummaryViewController.h"
#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/panels/provinces/ProvinceListElement.h"

namespace game {

/// All provinces with what they would give, those that can produce first, and above them the coins that a Prefect would
/// collect. A click shows the province on the board. Where the player has to choose one, or the coins, it chooses.
class ProvinceSummaryViewController : public engine::Component,
                                      public IProvinceSummaryViewController,
                                      public IVisibleView {
public:
  engine::Ref<engine::Node> Rows;
  engine::Ref<engine::Button> CollectCoins;
  engine::Ref<engine::Label> Coins;
  engine::Ref<engine::PictureView> CoinsMark;
  /// Who holds the title, below all provinces.
  engine::Ref<engine::Node> HolderSheet;
  engine::Ref<engine::PictureView> Title;
  engine::Ref<engine::Label> Holder;
  /// Shows what the provinces would give to the partner.
  engine::Ref<engine::Toggle> OfPartner;

  void Refresh() override;
  void SetIsPrefectAction(bool isPrefectAction) override { isChoosing = isPrefectAction; }
  void SelectProvince(Entity province) override;
  void ShowCoinsOffer(CoinsOffer offer) override;
  Entity Selected() const { return selected; }
  bool AreCoinsSelected() const { return CoinsMark->GetNode().IsActive(); }

protected:
  void OnCreated() override;
  void OnEnabled() override { Refresh(); }

private:
  void onClicked(Entity province);
  void onCoinsClicked();
  void showHolder();
  void scrollTo(Entity province);
  /// Whose gains are shown.
  int32_t findPlayer() const;

  std::vector<engine::Ref<ProvinceListElement>> elements;
  Entity selected;
  bool isChoosing = false;
};

/// Fills the page of the left panel.
void AddProvinceSummary(engine::Node& page);

}  // namespace game
