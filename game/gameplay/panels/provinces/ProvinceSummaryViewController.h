#pragma once

#include <vector>

#include "engine/interface/Toggle.h"
#include "game/gameplay/controller/panels/IProvinceSummaryViewController.h"
#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/panels/provinces/ProvinceListElement.h"

namespace game {

/// The list of all provinces with what they would give, those that can produce first, and above them the coins that a
/// Prefect would collect. A click shows the province on the board. If the player has to choose a province, a click also
/// selects it.
class ProvinceSummaryViewController : public engine::Component,
                                      public IProvinceSummaryViewController,
                                      public IVisibleView {
public:
  engine::Ref<engine::Node> Rows;
  engine::Ref<engine::Label> Coins;
  /// The sheet below all provinces that names the holder of the title Praefectus Magnus.
  engine::Ref<engine::Node> HolderSheet;
  engine::Ref<engine::PictureView> Title;
  engine::Ref<engine::Label> Holder;
  /// The toggle that shows what the provinces would give to the partner instead of the player.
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
  /// The player whose gains are shown: the viewing player, or his partner if OfPartner is switched on.
  int32_t findPlayer() const;

  std::vector<engine::Ref<ProvinceListElement>> elements;
  Entity selected;
  bool isChoosing = false;
};

/// Builds the list in its page of the left panel.
void AddProvinceSummary(engine::Node& page);

}  // namespace game
