#include "game/gameplay/panels/bars/AddBars.h"

#include "engine/interface/LineGroup.h"
#include "engine/interface/ToggleGroup.h"
#include "game/gameplay/cards/bank/CardsBankController.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/gameplay/panels/bars/UpperPanelController.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/controls/toggles/ToggleWithSelectionGlow.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

/// With all modules those on the right just fit into their area.
constexpr float ButtonSize = 54;
constexpr float Gap = 4;

constexpr std::pair<const char*, const char*> Tabs[] = {
    {"Players", "ic_player"},
    {"PersonalPoints", "ic_laurel"},
    {"Log", "ic_action_endturn"},
    {"Provinces", "ic_action_selectprovince"},
    {"Map", "ic_map"},
};
static_assert(std::size(Tabs) == LeftPages);

engine::Toggle& addTab(Node& row, const char* name, const char* icon, engine::ToggleGroup& group) {
  auto& tab = look::AddPicture(row, name, "button");
  tab.SetKeepsAspect(false);
  Node& node = tab.GetNode();
  look::SetSize(node, ButtonSize, ButtonSize);
  auto& mark = panels::AddLayer(node, "Mark", "button_terracotta");
  mark.SetKeepsAspect(false);
  panels::AddLayer(node, "Icon", icon, 10);
  auto& toggle = node.Add<engine::Toggle>();
  toggle.SetCheckMark(mark);
  toggle.SetGroup(group);
  node.Add<PlaySoundOnClick>();
  look::MakeSelectable(toggle);
  return toggle;
}

}  // namespace

TopLeftPanelController& AddTopLeftPanel(Node& screen) {
  Node& area = AddScreenArea(screen, ScreenArea::LeftPanel, "LeftPanel");
  auto& panel = area.Add<TopLeftPanelController>();
  Node& row = look::AddRow(area, "Tabs", Gap);
  auto& place = engine::Rectangle::Of(row);
  place.SetAnchors({0, 1}, {1, 1});
  place.SetPivot({0, 1});
  place.SetSizeDelta({0, ButtonSize});
  place.SetAnchoredPosition({0, 0});
  auto& group = row.Add<engine::ToggleGroup>();
  for (size_t i = 0; i < LeftPages; ++i) {
    panel.Pages[i].Button = addTab(row, Tabs[i].first, Tabs[i].second, group);
  }
  panel.Pages.front().Button->SetOnQuietly(true);
  return panel;
}

void AddUpperPanel(Node& screen) {
  Node& area = AddScreenArea(screen, ScreenArea::TopBar, "TopBar");
  auto& panel = area.Add<UpperPanelController>();
  Node& row = look::AddRow(area, "Buttons", Gap);
  row.Find<engine::HorizontalGroup>()->SetAlignment({1, 1});
  const auto add = [&](const char* name, const char* icon) -> CustomInteractabilityButton_core& {
    auto& button = look::AddIconButton(row, name, icon);
    look::SetSize(button.GetNode(), ButtonSize, ButtonSize);
    return button;
  };
  panel.FishMarket = add("FishMarket", "ic_action_fishmarket");
  panel.ForumTilesBank = add("ForumTilesBank", "ic_forumtiles");
  panel.Cards = AddCardsBank(row).Button;
  panel.MoreInfo = add("MoreInfo", "ic_info");
  panel.Pause = add("Pause", "ic_menu");
}

}  // namespace game
