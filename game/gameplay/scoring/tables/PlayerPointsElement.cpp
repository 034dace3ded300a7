/*
 * Shows one side, a player or a team, within a group: the total in a laurel and below it a row
 * with name and points for each player, followed by a row of details. AddPlayerPointsElement()
 * fixes the number of players, and Show() fills exactly that many. Show() builds the details even
 * while they are folded, so Unfold() only has to switch their rows on or off.
 */
#include "game/gameplay/scoring/tables/PlayerPointsElement.h"

#include "engine/interface/LayoutElement.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/scoring/points/ScoreDetails.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float HeadHeight = 30;
constexpr float TotalHeight = 44;
constexpr float DetailSize = 22;
/// The width of an element. Six of them fit side by side into the widest window.
constexpr float Width = 196;
/// The opacity of an icon whose number is 0.
constexpr float EmptyAlpha = 0.45f;
constexpr float OwnAlpha = 0.14f;

void list(engine::Node& row, const std::vector<ScoreDetail>& details) {
  // The number of details differs between sources, so the row is emptied and built again each
  // time.
  for (engine::Node* child : row.Children()) child->DestroyNow();
  for (const auto& detail : details) {
    auto& value = panels::AddCounter(row, "Detail", "White", DetailSize);
    value.SetText(std::to_string(detail.Value));
    // The counter is made with a placeholder picture. Its icon is found through the parent that it
    // shares with the number.
    auto& icon = *value.GetNode().Parent()->FindBelow<engine::PictureView>(engine::Search::All);
    icon.SetPicture(detail.Icon);
    // A value of 0 gives a pale icon, and 1 or more gives full opacity.
    icon.SetAlpha(detail.Value < 1 ? EmptyAlpha : 1);
  }
}

}  // namespace

void PlayerPointsElement::Show(const ReadableGame& model, ScoringType source, const ScoredSide& side) {
  for (size_t i = 0; i < Players.size(); ++i) {
    // The side must have at least as many players as the element, otherwise at() throws.
    // GroupPointsElement::Setup() ensures this by replacing elements of another shape.
    const auto& scoring = side.Players.at(i);
    scoring::ShowPlayer(Players[i].Name, model, scoring.PlayerID);
    // A single player's points would only repeat the total, so they appear only for teams.
    Players[i].Points->GetNode().SetActive(Players.size() > 1);
    Players[i].Points->SetText(std::to_string(PointsOf(scoring, source)));
    list(*Players[i].Details, DetailsOf(model, source, scoring));
  }
  Total.Show(side.Points, side.Place);
  // In team play both partners belong to the side, so the shade also marks the viewer's team.
  OwnShade->SetActive(side.Has(HelperOf(*this).GetLastLocalAndHumanOrReplayRequester()));
}

void PlayerPointsElement::Unfold(bool unfolded) {
  for (const auto& player : Players) player.Details->SetActive(unfolded);
}

PlayerPointsElement& AddPlayerPointsElement(engine::Node& row, size_t players) {
  engine::Node& node = look::AddColumn(row, "Side", 4);
  look::SetSize(node, Width, -1);
  auto& element = node.Add<PlayerPointsElement>();
  auto& shade = look::AddSurface(node, "OwnShade", ColorExtender::ModifyAlpha(look::Terracotta, OwnAlpha));
  shade.SetTakesHits(false);
  // As the layout ignores the shade, it can lie behind the whole element instead of taking a place
  // in the column.
  shade.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  shade.GetRectangle().Stretch({0, -4, 0, -4});
  element.OwnShade = shade.GetNode();
  element.Total = scoring::AddLaurelledNumber(node, "Total", TotalHeight);
  for (size_t i = 0; i < players; ++i) {
    // This reference is used only until the end of the pass, because the next emplace_back may
    // move the players in memory.
    auto& player = element.Players.emplace_back();
    engine::Node& head = look::AddRow(node, "Player", 6);
    look::SetSize(head, -1, HeadHeight);
    head.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
    AddPlayerName(head, player.Name, HeadHeight, look::SmallTextSize);
    look::SetSize(player.Name.Name->GetNode(), -1, HeadHeight);
    player.Name.Name->GetNode().Find<engine::LayoutElement>()->SetFlexible(engine::Horizontal, 0);
    player.Points = look::AddText(head, "Points", "", look::SmallTextSize);
    engine::Node& details = look::AddRow(node, "Details", 4);
    look::SetSize(details, -1, DetailSize);
    details.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
    // The element starts folded, like its group.
    details.SetActive(false);
    player.Details = details;
  }
  return element;
}

}  // namespace game
