/*
 * Builds a column from stone drums, one per scoring source, and animates its height in points.
 * AddScoreColumn creates the parts but gives the drums no place or height; this happens in show,
 * so a new column needs a call of Grow once PointHeight is set. Grow turns a number of drums into
 * a sum of points and moves the height there from the current one, while show lays out drums,
 * capital and number for each step. Crown is separate and only changes the head on the capital.
 */
#include "game/gameplay/scoring/ending/ScoreColumn.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/shell/menu/HarbourView.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float ShaftWidth = 120;
constexpr float FootHeight = 34;
constexpr float CapitalHeight = 52;
constexpr float NumberSize = 42;
constexpr float NumberRise = 26;
constexpr float NumberRiseInWreath = 66;
constexpr float WreathSize = 132;
constexpr float LowestDrumWithNote = 22;
constexpr float NoteSize = 22;
/// The height of the players' names on the front of the terrace.
constexpr float NameRise = 54;
constexpr float NameHeight = 44;

/// Places a part in the middle of its parent, `rise` above the lower edge.
engine::Rectangle& stand(engine::Rectangle& part, float rise, const glm::vec2& size) {
  // Anchor and pivot are both in the middle of the lower edge, so a change of height lets the part
  // grow upwards only, and moving it later needs just a new y.
  part.SetAnchors({0.5f, 0}, {0.5f, 0});
  part.SetPivot({0.5f, 0});
  part.SetSizeDelta(size);
  part.SetAnchoredPosition({0, rise});
  return part;
}

void addNames(Node& column, const ReadableGame& model, const ScoredSide& side) {
  Node& names = look::AddRow(column, "Players", 14, {8, 8, 0, 0});
  names.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
  stand(engine::Rectangle::Of(names), NameRise - NameHeight / 2, {WidthOfColumn(side), NameHeight});
  for (const auto& player : side.Players) {
    Node& row = look::AddRow(names, "Player", 8);
    PlayerNameView view;
    Node& icon = look::AddBox(row, "Icon").GetNode();
    look::SetSize(icon, NameHeight, NameHeight);
    view.PlayerIconFill = panels::AddLayer(icon, "Fill", "ic_player_1_fill");
    view.PlayerIconStroke = panels::AddLayer(icon, "Stroke", "ic_player_1_stroke");
    auto& name = look::AddText(row, "Name");
    look::FitText(name);
    name.Restyle([](engine::TextStyle& style) {
      style.Bold = true;
      style.Wraps = false;
    });
    // Shares the width among the players and keeps 80 units of each share free: a team of two has
    // 330 / 2 - 80 = 85 units for a name, a single player 190 - 80 = 110.
    look::SetLargestSize(name.GetNode(), WidthOfColumn(side) / static_cast<float>(side.Players.size()) - 80,
                         NameHeight);
    view.Name = name;
    scoring::ShowPlayer(view, model, player.PlayerID);
  }
}

ScoreColumn::Drum addDrum(Node& column, const glm::vec4& tint, ScoringType source, int32_t points, bool inTeams) {
  auto& stone = look::AddPicture(column, "Drum", "column_drum");
  // The stone must stretch, because show gives it a height that follows the points while the width
  // stays fixed.
  stone.SetKeepsAspect(false);
  stone.SetColor(tint);
  Node& note = look::AddRow(stone.GetNode(), "Note", 6);
  engine::Rectangle::Of(note).Stretch();
  note.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
  panels::ShowPicture(panels::AddIcon(note, "God", "White", NoteSize + 2),
                      SpritesManager::GetIconForScoringTypeSmall(source, inTeams));
  auto& number = look::AddText(note, "Points", "", NoteSize);
  number.SetText(std::to_string(points));
  number.SetColor(look::Parchment);
  number.Restyle([](engine::TextStyle& style) {
    style.Bold = true;
    style.OutlineWidth = 2;
    style.OutlineColor = look::Ink;
  });
  return {stone.GetNode(), note, points};
}

}  // namespace

void ScoreColumn::Grow(size_t drums, double duration) {
  float points = 0;
  for (size_t i = 0; i < std::min(drums, Drums.size()); ++i) points += static_cast<float>(Drums[i].Points);
  // A growth that still runs would go on setting the height against the new one.
  engine::StopMotions(*this);
  if (duration == 0) return show(points);
  // Starts from the height now shown, so an interrupted growth goes on without a jump.
  engine::Run(*this, [this, from = shown, points](float part) { show(std::lerp(from, points, part)); },
              {.Duration = duration});
}

void ScoreColumn::show(float points) {
  shown = points;
  float below = 0;
  const float foot = TerraceHeight + FootHeight;
  for (const Drum& drum : Drums) {
    // Each drum gets what the drums below it leave of the points. With drums of 10, 5 and 8 and a
    // height of 12 points, they show 10, 2 and 0. The points of a drum must not be negative, since
    // std::clamp needs an upper bound that is not below the lower one.
    const float height = std::clamp(points - below, 0.0f, static_cast<float>(drum.Points)) * PointHeight;
    stand(engine::Rectangle::Of(*drum.Stone), foot + below * PointHeight, {ShaftWidth, height});
    drum.Stone->SetActive(height > 0);
    drum.Note->SetActive(height >= LowestDrumWithNote);
    below += static_cast<float>(drum.Points);
  }
  // The capital overlaps the shaft by 2 units. Wreath and number are below it in the tree, so they
  // rise with it.
  engine::Rectangle::Of(*Capital).SetAnchoredPosition({0, foot + points * PointHeight - 2});
  Number->SetText(std::to_string(std::lround(points)));
}

void ScoreColumn::Crown() {
  Wreath->SetActive(true);
  // Lifts the middle of the number from a rise of 26 to 66, which is half of WreathSize.
  Number->GetRectangle().SetAnchoredPosition({0, NumberRiseInWreath - NumberSize / 2});
  auto& wreath = *Wreath->Find<engine::PictureView>();
  engine::MoveFrom(engine::AlphaOf(wreath), 0, 1, {.Duration = 0.35});
  engine::MoveFrom(engine::LocalScale(*Wreath), glm::vec3(2.2f), glm::vec3(1),
                   {.Duration = 0.7, .Curve = engine::Ease::OutBack});
}

ScoreColumn& AddScoreColumn(Node& podium, const ReadableGame& model, const ScoredSide& side,
                            const std::vector<ScoringType>& sources) {
  Node& node = look::AddBox(podium, "Column").GetNode();
  look::SetSize(node, WidthOfColumn(side), PodiumHeight);
  auto& column = node.Add<ScoreColumn>();
  // Stands for the whole side in IsOf, and its colour is the colour of the column, so a side needs
  // at least one player.
  column.FirstPlayer = side.Players.front().PlayerID;
  addNames(node, model, side);
  auto& foot = look::AddPicture(node, "Foot", "column_base");
  stand(foot.GetRectangle(), TerraceHeight, foot.GetRectangle().Size());

  const auto color = model.GetSystem<PlayersSystem>().GetPlayerColor(side.Players.front().PlayerID);
  // Sources without points get a drum too, which stays hidden, so that the same count in Grow
  // covers the same sources in all columns built from the same list.
  for (const ScoringType source : sources) {
    column.Drums.push_back(
        addDrum(node, TintOf(model, color), source, PointsOf(side, source), side.Players.size() > 1));
  }
  auto& capital = look::AddPicture(node, "Capital", "column_capital");
  stand(capital.GetRectangle(), TerraceHeight, capital.GetRectangle().Size());
  column.Capital = capital.GetNode();

  Node& head = look::AddBox(capital.GetNode(), "Head").GetNode();
  stand(engine::Rectangle::Of(head), CapitalHeight - 4, {WreathSize, WreathSize});
  auto& wreath = look::AddPicture(head, "Wreath", "wreath");
  wreath.GetRectangle().Stretch();
  column.Wreath = wreath.GetNode();
  column.Wreath->SetActive(false);
  auto& number = look::AddTitle(head, "Number");
  LetterOnPainting(number, NumberSize, look::Ink);
  stand(number.GetRectangle(), NumberRise - NumberSize / 2, {WreathSize, NumberSize * 1.3f});
  column.Number = number;
  return column;
}

}  // namespace game
