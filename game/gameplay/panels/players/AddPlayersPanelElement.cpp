#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/panels/players/PlayersPanelElement.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float Icon = 26;
/// Partners have two numbers of coins beside theirs.
constexpr float CounterIcon = 24;
constexpr float RowHeight = 128;

void addHead(Node& column, PlayersPanelElement& element) {
  Node& head = look::AddRow(column, "Head", 6);
  look::SetSize(head, -1, 34);
  AddPlayerName(head, element, 34, look::SmallTextSize);
  element.Points = panels::AddCounter(head, "Points", "ic_laurel", Icon);
  element.TeamIcon = panels::AddIcon(head, "Team", "ic_color_Unknown", Icon);
  element.Type = panels::AddIcon(head, "Type", "ic_aieasy", Icon);
  element.PraefectusIcon = panels::AddIcon(head, "Praefectus", "ic_pm", 32);
  AddLastAction(head, element, 32);
}

void addCounters(Node& column, PlayersPanelElement& element) {
  Node& counters = look::AddRow(column, "Counters", 6);
  look::SetSize(counters, -1, Icon);
  element.Coins = panels::AddCounter(counters, "Coins", "ic_coin", CounterIcon);
  element.Houses = panels::AddCounter(counters, "Houses", "ic_house", CounterIcon);
  element.Cards = panels::AddCounter(counters, "Cards", "ic_playerspanel_cards", CounterIcon);
  element.Moves = panels::AddCounter(counters, "Moves", "ic_playerspanel_moves", CounterIcon);
}

}  // namespace

PlayersPanelElement& AddPlayersPanelElement(Node& rows) {
  Node& node = look::AddBox(rows, "Player").GetNode();
  look::SetSize(node, -1, RowHeight);
  look::AddPanel(node, "Paper").Stretch();
  auto& glow = panels::AddLayer(node, "Glow", "button_glow", -18);
  glow.SetKeepsAspect(false);
  glow.SetAlpha(0);

  auto& element = node.Add<PlayersPanelElement>();
  element.Glow = glow;
  Node& column = look::AddColumn(node, "Content", 3, {14, 12, 10, 8});
  addHead(column, element);
  addCounters(column, element);
  Node& goods = look::AddRow(column, "Storehouse", 3);
  look::SetSize(goods, -1, Icon);
  element.Storehouse = panels::AddCounter(goods, "Space", "ic_storage_buy", Icon);
  panels::AddTooltip(*element.Storehouse->GetNode().Parent(), "LKey_Playerspanel_StorageUsed_Tooltip");
  element.Goods = look::AddRow(goods, "Goods", 2);
  element.AddTooltips();
  element.TypeTooltip = panels::AddTooltip(element.Type->GetNode());
  Node& gains = look::AddRow(node, "Gains", 2);
  auto& place = engine::Rectangle::Of(gains);
  place.SetAnchors({0, 0}, {1, 0});
  place.SetSizeDelta({-24, Icon});
  place.SetAnchoredPosition({0, -2});
  element.Gains = gains;
  gains.SetActive(false);

  auto& shade = look::AddSurface(node, "Shade", ColorExtender::ModifyAlpha(look::Ink, 0.5f));
  shade.SetTakesHits(false);
  shade.GetNode().SetActive(false);
  element.Shade = shade;
  return element;
}

}  // namespace game
