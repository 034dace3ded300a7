#include "game/gameplay/panels/AddPanels.h"

#include "engine/interface/LayoutElement.h"
#include "game/gameplay/panels/bars/AddBars.h"
#include "game/gameplay/panels/bars/MapOptionsController.h"
#include "game/gameplay/panels/bars/SheetsInPage.h"
#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/gameplay/panels/hints/AddHintBar.h"
#include "game/gameplay/panels/menu/PauseMenuController.h"
#include "game/gameplay/panels/menu/PopupGameplayWindow.h"
#include "game/gameplay/panels/menu/YourTurnWindow.h"
#include "game/gameplay/panels/opponents/AIMoveWindow.h"
#include "game/gameplay/panels/player/AddCurrentPlayerPanel.h"
#include "game/gameplay/panels/players/PlayersPanelController.h"
#include "game/gameplay/panels/provinces/ProvinceSummaryViewController.h"
#include "game/windows/look/Controls.h"

namespace game {

void AddPanels(engine::Node& parent) {
  auto& left = AddTopLeftPanel(parent);
  engine::Node& players = left.AddPage(LeftPage::Players);
  auto& others = players.Add<PlayersPanelController>();
  others.Rows = AddSheetsInPage(players, "Rows");
  // The rows of all opponents share one sheet, like the rows of a table.
  auto& sheet = look::AddPanel(*others.Rows, "Sheet");
  sheet.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  sheet.Stretch({5, 0, 5, 0});
  AddProvinceSummary(left.AddPage(LeftPage::Provinces));
  AddMapOptions(left.AddPage(LeftPage::Map));
  AddHintBar(parent);
  AddUpperPanel(parent);
  AddCurrentPlayerPanel(parent);
  AddAIMoveWindow(parent);
  AddYourTurnWindow(parent);
  AddPopupGameplayWindow(parent);
  others.FlyingGoods = look::AddLayer(parent, "FlyingGoods").Add<PlayerGoodsAnimationManager>();
  parent.Add<PauseMenuController>();
}

}  // namespace game
