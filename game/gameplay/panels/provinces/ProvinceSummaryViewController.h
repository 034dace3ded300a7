#pragma once

#include <vector>

#include "engine/interface/Toggle.h"
#include "game/gameplay/controller/panels/IProvinceSummaryViewController.h"
#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/panels/provinces/ProvinceListElement.h"

namespace game {

/// All provinces with what they would give, those that can produce first. A click leads the camera there and chooses
/// the province where the player has to choose one.
class ProvinceSummaryViewController : public engine::Component,
                                      public IProvinceSummaryViewController,
                                      public IVisibleView {
public:
  engine::Ref<engine::Node> Rows;
  /// Who holds the title, and the coins that a Prefect would collect.
  engine::Ref<engine::PictureView> Title;
  engine::Ref<engine::Label> Holder;
  engine::Ref<engine::Label> Coins;
  /// Shows what the provinces would give to the partner.
  engine::Ref<engine::Toggle> OfPartner;

  void Refresh() override;
  void SetIsPrefectAction(bool isPrefectAction) override { isChoosing = isPrefectAction; }
  void SelectProvince(Entity province) override;
  Entity Selected() const { return selected; }

protected:
  void OnCreated() override;
  void OnEnabled() override { Refresh(); }

private:
  void onClicked(Entity province);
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
