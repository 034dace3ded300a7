#include "game/gameplay/scoring/ending/BannerViewController.h"

#include <algorithm>

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float IconSize = 96;
/// For the laurels around the icon.
constexpr float IconRoom = 160;
constexpr float NameHeight = 46;
constexpr float PointsSize = 54;
/// Of the steps, from the first place on. Everybody behind stands on the lowest one.
constexpr float StepHeights[] = {260, 190, 140, 110};

void addIcon(Node& row, int32_t place, PlayerNameView& view) {
  Node& room = look::AddBox(row, "Player").GetNode();
  look::SetSize(room, IconRoom, IconRoom);
  Node& icon = look::AddBox(room, "Icon", glm::vec2(IconSize)).GetNode();
  scoring::AddLaurel(icon, place);
  view.PlayerIconFill = panels::AddLayer(icon, "Fill", "ic_player_1_fill");
  view.PlayerIconStroke = panels::AddLayer(icon, "Stroke", "ic_player_1_stroke");
}

TextWithIcon_Core& addText(Node& line, float size) {
  auto& text = look::AddText(line, "Text");
  text.GetRectangle().Stretch({8, 0, 8, 0});
  text.Restyle([size](engine::TextStyle& style) {
    style.Bold = true;
    style.Size = size;
    style.LargestSize = style.Size;
    style.SmallestSize = style.Size * 0.6f;
  });
  return text;
}

TextWithIcon_Core& addName(Node& column, const glm::vec4& color) {
  Node& line = look::AddBox(column, "Name").GetNode();
  look::SetSize(line, -1, NameHeight);
  look::AddSurface(line, "Background", color).SetTakesHits(false);
  return addText(line, look::TextSize);
}

/// With the points on it, and the place where no laurels tell it.
void addStep(Node& column, const ScoredSide& side) {
  const size_t step = std::min(static_cast<size_t>(side.Place), std::size(StepHeights)) - 1;
  Node& sheet = look::AddPanel(column, "Step").GetNode();
  look::SetSize(sheet, -1, StepHeights[step]);
  auto& points = addText(sheet, PointsSize);
  points.SetText(std::to_string(side.Points));
  if (side.Place <= scoring::PlacesWithLaurels) return;
  points.GetRectangle().Stretch({8, NameHeight, 8, 0});
  auto& place = addText(sheet, look::TextSize);
  place.GetRectangle().Stretch({8, 8, 8, PointsSize});
  place.SetText(LocalizationHelper::GetLocalizedStringWithFormatParams("LKey_Place", {std::to_string(side.Place)}));
}

}  // namespace

void BannerViewController::Enter(double delay) {
  const auto scale = engine::LocalScale(GetNode());
  Whole->SetAlpha(0);
  engine::Move(engine::AlphaOf(*Whole), 1, {.Duration = 0.3, .Delay = delay});
  GetTransform().SetLocalScale(glm::vec3(0.5f));
  auto entrance = engine::Sequence(*this);
  entrance.AppendPause(delay);
  entrance.Append(engine::Move(scale, glm::vec3(1.1f), {.Duration = 0.6}));
  entrance.Append(engine::Move(scale, glm::vec3(1), {.Duration = 0.5}));
}

BannerViewController& AddBanner(Node& podium, const GameModel& model, const ScoredSide& side) {
  Node& column = look::AddColumn(podium, "Banner");
  column.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0});
  look::SetSize(column, BannerWidth(side), -1);
  column.Find<engine::LayoutElement>()->SetFlexible(engine::Horizontal, 0);
  auto& banner = column.Add<BannerViewController>();
  banner.Whole = column.Add<engine::ElementGroup>();

  Node& icons = look::AddRow(column, "Icons");
  icons.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
  const auto color = scoring::ColorOfPlace(side.Place);
  for (const auto& player : side.Players) {
    PlayerNameView view;
    addIcon(icons, side.Place, view);
    view.Name = addName(column, color);
    scoring::ShowPlayer(view, model, player.PlayerID);
  }
  addStep(column, side);
  return banner;
}

}  // namespace game
