#include "engine/interface/LayoutElement.h"
#include "game/online/menus/HeaderTabs.h"
#include "game/online/menus/ranking/RankedInformationPanel.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

constexpr float LineHeight = 40;

/// Adds a row with a name on the left and its value on the right.
engine::Label& addValue(Node& column, std::string_view key) {
  Node& row = look::AddRow(column, std::string(key), 8);
  auto& name = look::AddText(row, "Name", key, look::SmallTextSize);
  look::FitText(name);
  look::SetSize(name.GetNode(), 0, LineHeight);
  look::Stretch(name.GetNode(), Horizontal);
  auto& value = look::AddText(row, "Value");
  value.SetColor(look::Terracotta);
  return value;
}

}  // namespace

Node& AddRankedInformation(Node& tabs, Node& players) {
  Node& column = *players.Parent();
  Node& page = look::AddScrolledPage(column, "Ranking");
  Node& view = *column.FindChild("Ranking");
  look::Stretch(view, engine::Vertical);
  auto& panel = column.Add<RankedInformationPanel>();
  panel.Tabs = tabs;
  panel.Players = {AddHeaderTab(tabs, "Players", "ic_player"), players};
  panel.Leaderboard = {AddHeaderTab(tabs, "Leaderboard", "ic_laurel"), view};

  auto& season = look::AddText(page, "Season", "", look::SmallTextSize);
  season.SetColor(look::FadedInk);
  panel.SeasonNameText = season;
  auto& name = look::AddText(page, "Name");
  look::FitText(name);
  name.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleCenter; });
  look::SetSize(name.GetNode(), 0, LineHeight);
  panel.UsernameText = name;
  Node& values = look::AddColumn(page, "Values", 0, {.Bottom = 12});
  panel.RankedInformationPanelHolder = values;
  panel.RankingNumber = addValue(values, "LKey_Ranking_Rank");
  panel.PointsNumber = addValue(values, "LKey_Ranking_Points");
  panel.GamesFinished = addValue(values, "LKey_Ranking_GamesFinished");
  panel.VictoriesNumber = addValue(values, "LKey_Ranking_Victories");
  panel.YouHaventPlayedInSeasonYetHolder =
      look::AddText(page, "NotPlayed", "LKey_Ranking_NotPlayed", look::SmallTextSize).GetNode();
  panel.RankingButton = look::AddButton(page, "All", "LKey_Ranking_All", "ic_laurel");
  return page;
}

}  // namespace game
