#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/panels/players/PlayersPanelElement.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Sign.h"

namespace game {

using engine::Node;

namespace {

// Sizes of the columns, which are the same in all rows.
constexpr float Icon = 24;
constexpr float HeadSign = 28;
constexpr float HeadHeight = 36;
constexpr float LineHeight = 25;
constexpr float PointsSize = 30;
constexpr float BarWidth = 10;
constexpr float CoinsWidth = 74;
constexpr float PointsWidth = 64;
constexpr float HousesWidth = 82;

/// Excludes a part from the layout, because it lies over or under the row.
void takeNoRoom(Node& node) {
  auto* element = node.Find<engine::LayoutElement>();
  (element ? *element : node.Add<engine::LayoutElement>()).SetIgnored(true);
}

/// Adds an icon and a number, which becomes smaller if it's too long, as it can be for partners.
engine::Label& addCell(Node& line, std::string name, std::string_view icon, float width) {
  auto& number = panels::AddCounter(line, std::move(name), icon, Icon);
  Node& cell = *number.GetNode().Parent();
  look::SetSize(cell, width, LineHeight);
  cell.Find<engine::LayoutElement>()->SetFlexible(engine::Horizontal, 0);
  look::FitText(number);
  // A line of letters is a little higher than the row.
  look::SetSize(number.GetNode(), 0, LineHeight + 6);
  look::Stretch(number.GetNode(), engine::Horizontal);
  return number;
}

/// Adds an icon and a number, with a gap that separates long numbers from the next icon.
engine::Label& addFigure(Node& line, std::string name, std::string_view icon, float width) {
  constexpr float Gap = 6;
  auto& number = addCell(line, std::move(name), icon, width);
  number.GetNode().Parent()->Find<engine::HorizontalGroup>()->SetPadding({0, Gap, 0, 0});
  return number;
}

void addHead(Node& column, PlayersPanelElement& element) {
  Node& head = look::AddRow(column, "Head", 4);
  look::SetSize(head, -1, HeadHeight);
  AddPlayerName(head, element, 30, 23);
  element.TeamIcon = look::AddSign(head, "Team", "ic_color_Unknown", Icon);
  element.Type = look::AddSign(head, "Type", "ic_aieasy", Icon);
  element.PraefectusIcon = look::AddSign(head, "Praefectus", "ic_pm", HeadSign);
  AddLastAction(head, element, HeadSign);
  element.Points = addCell(head, "Points", "ic_laurel", PointsWidth);
  element.Points->Restyle([](engine::TextStyle& style) {
    style.Size = style.LargestSize = PointsSize;
    style.Alignment = engine::TextAlignment::MiddleRight;
  });
  look::SetSize(element.Points->GetNode(), 0, HeadHeight);
}

/// Adds the player's numbers and goods. If the goods have a line of their own, the houses are in the line above it. In
/// a team, this makes room for the coins of both partners.
void addFigures(Node& column, PlayersPanelElement& element, const PlayersPanelRow& row) {
  Node& figures = look::AddRow(column, "Figures");
  look::SetSize(figures, -1, LineHeight);
  element.Coins = addFigure(figures, "Coins", "ic_coin", row.IsInTeam ? CoinsWidth + HousesWidth : CoinsWidth);
  if (!row.HasLineOfGoods) element.Houses = addFigure(figures, "Houses", "ic_house", HousesWidth);
  element.Cards = addFigure(figures, "Cards", "ic_playerspanel_cards", 86);
  element.Moves = addCell(figures, "Moves", "ic_playerspanel_moves", 42);

  Node& stock = look::AddColumn(column, "Stock");
  Node& storehouse = look::AddRow(stock, "Storehouse");
  look::SetSize(storehouse, -1, LineHeight);
  element.Storehouse = addFigure(storehouse, "Space", "ic_storage_buy", CoinsWidth);
  panels::AddTooltip(*element.Storehouse->GetNode().Parent(), "LKey_Playerspanel_StorageUsed_Tooltip");
  if (row.HasLineOfGoods) element.Houses = addFigure(storehouse, "Houses", "ic_house", HousesWidth);
  Node& goods = look::AddRow(row.HasLineOfGoods ? stock : storehouse, "Goods");
  look::SetSize(goods, 0, LineHeight);
  look::Stretch(goods, engine::Horizontal);
  element.Goods = goods;
}

}  // namespace

PlayersPanelElement& AddPlayersPanelElement(Node& rows, const PlayersPanelRow& row) {
  Node& node = look::AddBox(rows, "Player").GetNode();
  look::MakeColumn(node);
  auto& element = node.Add<PlayersPanelElement>();
  auto& line = look::AddSurface(node, "Line", ColorExtender::ModifyAlpha(look::Ink, 0.25f));
  line.SetTakesHits(false);
  line.GetRectangle().SetAnchors({0, 0}, {1, 0});
  line.GetRectangle().SetSizeDelta({0, 2});
  takeNoRoom(line.GetNode());
  auto& bar = look::AddSurface(node, "Bar", glm::vec4(1));
  bar.SetTakesHits(false);
  bar.GetRectangle().SetAnchors({0, 0}, {0, 1});
  bar.GetRectangle().SetPivot({0, 0.5f});
  bar.GetRectangle().SetSizeDelta({BarWidth, 0});
  bar.GetRectangle().SetAnchoredPosition({0, 0});
  takeNoRoom(bar.GetNode());
  element.Bar = bar;
  auto& glow = panels::AddGlow(node);
  glow.SetAlpha(0);
  takeNoRoom(glow.GetNode());
  element.Glow = glow;
  Node& column = look::AddColumn(node, "Content", 0, {BarWidth + 8, 6, 1, 3});
  addHead(column, element);
  addFigures(column, element, row);
  element.AddTooltips();
  element.TypeTooltip = panels::AddTooltip(element.Type->GetNode());
  panels::LeadToTooltips(node);
  Node& gains = look::AddRow(node, "Gains", 2);
  auto& place = engine::Rectangle::Of(gains);
  place.SetAnchors({0, 0}, {1, 0});
  place.SetSizeDelta({-24, Icon});
  place.SetAnchoredPosition({0, -2});
  takeNoRoom(gains);
  element.Gains = gains;
  gains.SetActive(false);

  auto& shade = look::AddSurface(node, "Shade", ColorExtender::ModifyAlpha(look::Ink, 0.4f));
  shade.SetTakesHits(false);
  takeNoRoom(shade.GetNode());
  shade.GetNode().SetActive(false);
  element.Shade = shade;
  return element;
}

}  // namespace game
