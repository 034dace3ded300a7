#include "engine/interface/FlowGroup.h"
#include "engine/interface/LayoutElement.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/panels/players/PlayersPanelElement.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float Icon = 26;
constexpr float FigureIcon = 24;
constexpr float HeadSign = 30;

/// It lies over or under the row, and asks for no room.
void takeNoRoom(Node& node) {
  auto* element = node.Find<engine::LayoutElement>();
  (element ? *element : node.Add<engine::LayoutElement>()).SetIgnored(true);
}

void addHead(Node& column, PlayersPanelElement& element) {
  Node& head = look::AddRow(column, "Head", 4);
  look::SetSize(head, -1, 34);
  AddPlayerName(head, element, 34, look::SmallTextSize);
  element.Points = panels::AddCounter(head, "Points", "ic_laurel", Icon);
  element.TeamIcon = panels::AddIcon(head, "Team", "ic_color_Unknown", Icon);
  element.Type = panels::AddIcon(head, "Type", "ic_aieasy", Icon);
  element.PraefectusIcon = panels::AddIcon(head, "Praefectus", "ic_pm", HeadSign);
  AddLastAction(head, element, HeadSign);
}

/// One behind the other, in as many lines as the numbers of a rich player or of partners need.
void addFigures(Node& column, PlayersPanelElement& element) {
  Node& figures = look::AddLayer(column, "Figures");
  figures.Add<engine::FlowGroup>().SetSpacing({1, 4});
  element.Coins = panels::AddCounter(figures, "Coins", "ic_coin", FigureIcon);
  element.Houses = panels::AddCounter(figures, "Houses", "ic_house", FigureIcon);
  element.Cards = panels::AddCounter(figures, "Cards", "ic_playerspanel_cards", FigureIcon);
  element.Moves = panels::AddCounter(figures, "Moves", "ic_playerspanel_moves", FigureIcon);
  for (const auto& number : {element.Coins, element.Houses, element.Cards, element.Moves}) {
    number->GetNode().Parent()->Find<engine::HorizontalGroup>()->SetPadding({.Right = 4});
  }
  element.Storehouse = panels::AddCounter(figures, "Space", "ic_storage_buy", FigureIcon);
  panels::AddTooltip(*element.Storehouse->GetNode().Parent(), "LKey_Playerspanel_StorageUsed_Tooltip");
  element.Goods = figures;
}

}  // namespace

PlayersPanelElement& AddPlayersPanelElement(Node& rows) {
  Node& node = look::AddBox(rows, "Player").GetNode();
  look::MakeColumn(node);
  auto& paper = look::AddPanel(node, "Paper");
  paper.Stretch();
  takeNoRoom(paper.GetNode());
  auto& glow = panels::AddGlow(node);
  glow.SetAlpha(0);
  takeNoRoom(glow.GetNode());

  auto& element = node.Add<PlayersPanelElement>();
  element.Glow = glow;
  Node& column = look::AddColumn(node, "Content", 3, {10, 8, 10, 8});
  addHead(column, element);
  addFigures(column, element);
  element.AddTooltips();
  element.TypeTooltip = panels::AddTooltip(element.Type->GetNode());
  // A gamepad comes to what there is to explain.
  for (auto* tooltip : node.FindAllBelow<TextTooltipTrigger>(engine::Search::All)) {
    look::MakeSelectable(tooltip->GetNode().Add<engine::Control>()).CanBeClicked = false;
  }
  Node& gains = look::AddRow(node, "Gains", 2);
  auto& place = engine::Rectangle::Of(gains);
  place.SetAnchors({0, 0}, {1, 0});
  place.SetSizeDelta({-24, Icon});
  place.SetAnchoredPosition({0, -2});
  takeNoRoom(gains);
  element.Gains = gains;
  gains.SetActive(false);

  auto& shade = look::AddSurface(node, "Shade", ColorExtender::ModifyAlpha(look::Ink, 0.5f));
  shade.SetTakesHits(false);
  takeNoRoom(shade.GetNode());
  shade.GetNode().SetActive(false);
  element.Shade = shade;
  return element;
}

}  // namespace game
