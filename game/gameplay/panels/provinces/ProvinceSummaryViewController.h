#pragma once

#include <vector>

#include "game/gameplay/controller/panels/IProvinceSummaryViewController.h"
#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/panels/provinces/ProvinceListElement.h"
#include "game/gameplay/panels/provinces/ProvinceWithCitiesElement.h"
#include "game/windows/controls/toggles/SwitchController.h"

namespace game {

/// The window of all provinces: what each of them gives the player, and below that their cities, first those of the
/// provinces that can produce, then those of the provinces whose coins a Prefect would collect. The badge on its button
/// always shows the sum of these coins. A click on the name of a province acts like a click on the board.
class ProvinceSummaryViewController : public engine::Component,
                                      public IProvinceSummaryViewController,
                                      public IVisibleView {
public:
  engine::Ref<engine::Label> Badge;
  /// The switch between the player's own production and that of his partner.
  engine::Ref<SwitchController> TeamSwitch;
  engine::Ref<engine::Node> Signs;
  engine::Ref<engine::Node> Rows;
  engine::Ref<engine::Node> ActiveProvinces;
  engine::Ref<engine::Node> RestingProvinces;
  /// The coins of all resting provinces, and those that a Prefect always gains on this map.
  engine::Ref<engine::Label> Coins;
  engine::Ref<engine::Label> BonusCoins;
  /// Names the player who has the title Praefectus Magnus.
  engine::Ref<TextWithIcon_Core> Holder;

  void Refresh() override;
  void SetIsPrefectAction(bool isPrefectAction) override { isChoosing = isPrefectAction; }
  void SelectProvince(Entity province) override;
  Entity Selected() const { return selected; }

protected:
  void OnCreated() override;
  void OnStarted() override;
  void OnEnabled() override;

private:
  void onClicked(Entity province);
  void showHolder();
  Producer findProducer() const;

  std::vector<engine::Ref<ProvinceListElement>> rows;
  std::vector<engine::Ref<ProvinceWithCitiesElement>> sections;
  Entity selected;
  bool isChoosing = false;
};

/// Builds the window in its page of the left panel.
void AddProvinceSummary(engine::Node& page);

}  // namespace game
