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
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

/// The size of the buttons on the right. In a game with all modules, they just fit into their area.
constexpr float ButtonSize = 54;
constexpr float Gap = 4;
/// The size of the buttons on the left. They are smaller, because the pages below them are narrower than the area on
/// the right.
constexpr float LeftButtonSize = 49;

struct Tab {
  const char* Name;
  const char* Icon;
  const char* TooltipKey;
};
constexpr Tab Tabs[] = {
    {"Players", "ic_player", "LKey_Players Panel Paragraph"},
    {"PersonalPoints", "ic_laurel", "LKey_PersonalPoints Paragraph"},
    {"Log", "ic_loadgame", "LKey_Logs Paragraph"},
    {"Provinces", "ic_action_selectprovince", "LKey_ProvinceSummary Paragraph"},
    {"Map", "ic_map", "LKey_Map Paragraph"},
};
static_assert(std::size(Tabs) == LeftPages);

engine::Toggle& addTab(Node& row, const Tab& kind, engine::ToggleGroup& group) {
  auto& tab = look::AddPicture(row, kind.Name, "button");
  tab.SetKeepsAspect(false);
  Node& node = tab.GetNode();
  look::SetSize(node, LeftButtonSize, LeftButtonSize);
  auto& mark = panels::AddLayer(node, "Mark", "button_terracotta");
  mark.SetKeepsAspect(false);
  panels::AddLayer(node, "Icon", kind.Icon, 10);
  auto& toggle = node.Add<engine::Toggle>();
  toggle.SetCheckMark(mark);
  toggle.SetGroup(group);
  node.Add<PlaySoundOnClick>();
  look::MakeSelectable(toggle);
  auto& tooltip = panels::AddTooltip(node, kind.TooltipKey);
  tooltip.TooltipPinnedPivot = TextTooltipTrigger::Pivot::Bottom;
  // The button of the open page has no tooltip, which would cover the page, unless a gamepad asks for all tooltips.
  tooltip.Listen(tooltip.OnShow, [&tooltip, &toggle, &kind] {
    const bool isShown = !toggle.IsOn() || PadlinkDozezInputManager::Instance().TooltipsAlwaysVisible();
    tooltip.SetLocalizationKey(isShown ? kind.TooltipKey : "");
  });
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
    panel.Pages[i].Button = addTab(row, Tabs[i], group);
  }
  panel.Pages.front().Button->SetOnQuietly(true);
  return panel;
}

void AddUpperPanel(Node& screen) {
  Node& area = AddScreenArea(screen, ScreenArea::TopBar, "TopBar");
  auto& panel = area.Add<UpperPanelController>();
  Node& row = look::AddRow(area, "Buttons", Gap);
  row.Find<engine::HorizontalGroup>()->SetAlignment({1, 1});
  const auto add = [&](const char* name, const char* icon,
                       const char* tooltipKey) -> CustomInteractabilityButton_core& {
    auto& button = look::AddIconButton(row, name, icon);
    look::SetSize(button.GetNode(), ButtonSize, ButtonSize);
    panels::AddTooltip(button.GetNode(), tooltipKey).TooltipPinnedPivot = TextTooltipTrigger::Pivot::Bottom;
    return button;
  };
  panel.FishMarket = add("FishMarket", "ic_action_fishmarket", "LKey_Fishmarket Paragraph");
  panel.ForumTilesBank = add("ForumTilesBank", "ic_forumtiles", "LKey_ForumTiles Paragraph");
  panel.Cards = AddCardsBank(row).Button;
  // The cards in it have tooltips of their own. Keyboard and gamepad select the bank as a whole.
  panels::AddTooltip(panel.Cards->GetNode(), "LKey_Card Bank Paragraph").TooltipPinnedPivot =
      TextTooltipTrigger::Pivot::Bottom;
  panel.MoreInfo = add("MoreInfo", "ic_info", "LKey_Players Info Paragraph");
  panel.Pause = add("Pause", "ic_menu", "LKey_Pause Menu Paragraph");
}

}  // namespace game
