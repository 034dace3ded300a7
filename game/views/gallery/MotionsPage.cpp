/*
 * Builds a page of things that move: graphs of easing functions with a ball running along each,
 * particles, a clip on two tracks, and tiles that change places. EaseCurve computes a point of its
 * graph in one method, which both the drawing and the ball use, so the ball stays on the line.
 * Dance runs a routine that waits, then changes its tiles inside Animate, which turns the sudden
 * changes into movement.
 */
#include <array>
#include <glm/common.hpp>

#include "engine/graphics/DrawList.h"
#include "engine/interface/Button.h"
#include "engine/interface/ClipView.h"
#include "engine/interface/GridGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/ParticleView.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/Properties.h"
#include "engine/interface/RectangleMask.h"
#include "engine/motion/Animate.h"
#include "engine/motion/Places.h"
#include "game/views/gallery/Sheets.h"

using namespace engine;

namespace game::gallery {

using namespace look;

namespace {

// BuildMotions splits the table after nine entries, which fills a grid of three by three in each
// of two columns. With more entries the second grid grows longer.
constexpr std::pair<std::string_view, Ease> Eases[] = {
    {"Linear", Ease::Linear},
    {"Smooth", Ease::Smooth},
    {"OutExponential", Ease::OutExponential},
    {"InSine", Ease::InSine},
    {"OutSine", Ease::OutSine},
    {"InOutSine", Ease::InOutSine},
    {"InQuadratic", Ease::InQuadratic},
    {"OutQuadratic", Ease::OutQuadratic},
    {"InOutQuadratic", Ease::InOutQuadratic},
    {"InCubic", Ease::InCubic},
    {"OutCubic", Ease::OutCubic},
    {"InOutCubic", Ease::InOutCubic},
    {"InQuintic", Ease::InQuintic},
    {"OutQuintic", Ease::OutQuintic},
    {"InOutQuintic", Ease::InOutQuintic},
    {"InBack", Ease::InBack},
    {"OutBack", Ease::OutBack},
    {"InOutBack", Ease::InOutBack},
};
// Room below 0 and above 1 in the graph, as a share of the way from 0 to 1, for the functions that
// swing beyond their ends.
constexpr float Overshoot = 0.16f;

/// The graph of an easing function: time to the right, progress upwards.
class EaseCurve : public Graphic {
public:
  Ease Shown = Ease::Linear;

  // Gives the point in the curve's own rectangle for a time from 0 to 1. The height is squeezed to
  // make room for the overshoot: progress 0 lies at 0.16 / 1.32 = 0.12 of the height and progress
  // 1 at 1.16 / 1.32 = 0.88.
  glm::vec2 PointAt(float time) const {
    const Rect area = GetRectangle().LocalRect();
    const float height = (Apply(Shown, time) + Overshoot) / (1 + 2 * Overshoot);
    return area.Min + area.Size * glm::vec2(time, height);
  }

  // Draws the graph as 40 short bars, each made of two triangles. Time grows with each step, so
  // the two ends of a bar differ as long as the rectangle has a width, which normalize needs.
  void Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) override {
    constexpr int Steps = 40;
    constexpr float Width = 3;
    constexpr std::array<uint16_t, 6> Quad{0, 1, 2, 2, 3, 0};
    for (int step = 0; step < Steps; ++step) {
      const glm::vec2 from = PointAt(static_cast<float>(step) / Steps);
      const glm::vec2 to = PointAt(static_cast<float>(step + 1) / Steps);
      const glm::vec2 along = glm::normalize(to - from) * (Width / 2);
      const glm::vec2 aside(-along.y, along.x);
      std::array<DrawList::Corner, 4> corners;
      // Bars are longer by half their width at both ends, so neighbours overlap and leave no gap
      // in a bend. From (0, 0) to (4, 0) the corners are (-1.5, -1.5), (5.5, -1.5), (5.5, 1.5) and
      // (-1.5, 1.5).
      const std::array points{from - along - aside, to + along - aside, to + along + aside, from - along + aside};
      for (size_t corner = 0; corner < corners.size(); ++corner) {
        corners[corner] = {place * glm::vec4(points[corner], 0, 1), {}, Color() * tint};
      }
      list.AddMesh(nullptr, corners, Quad);
    }
  }
};

// Shows the entries from first up to, but not including, end, which mustn't exceed the size of the
// table.
void addEases(Node& column, size_t first, size_t end) {
  Node& sheet = AddSheet(column, first == 0 ? "Easing" : "More easing");
  Node& room = sheet.AddChild("Room");
  auto& grid = room.Add<GridGroup>();
  grid.SetLimit(GridGroup::Limit::Columns, 3);
  grid.SetCellSize({166, 168});
  grid.SetSpacing({15, 12});
  for (size_t index = first; index < end; ++index) {
    const auto& [name, ease] = Eases[index];
    Node& cell = look::AddColumn(room, "Column", 4);
    Node& frame = AddPlace(cell, "Frame", {0, 136});
    frame.Add<PictureView>().SetColor({glm::vec3(Gold), 0.2f});
    auto& curve = frame.AddChild("Curve").Add<EaseCurve>();
    curve.Shown = ease;
    curve.SetColor(Sea);
    curve.GetRectangle().Stretch({10, 0, 10, 0});
    // The ball is a child of the curve, so that the points from PointAt can be used as its local
    // position.
    auto& ball = curve.GetNode().AddChild("Ball").Add<PictureView>();
    ball.SetPicture("circle");
    ball.SetColor(Terracotta);
    ball.GetRectangle().SetSizeDelta({16, 16});
    Run(ball,
        [&ball, &curve](float time) {
          ball.GetRectangle().SetLocalPosition({curve.PointAt(time), 0});
        },
        {.Duration = 2, .Curve = Ease::Linear})
        .Repeat();
    AddNote(cell, name).Restyle([](TextStyle& style) {
      style.Alignment = TextAlignment::UpperCenter;
      style.Size = 18;
    });
  }
}

// Adds an area whose mask cuts off what its children draw beyond its edges.
Node& addWater(Node& sheet, float height) {
  Node& water = AddPlace(sheet, "Water", {0, height});
  water.Add<PictureView>().SetColor(Sea);
  water.Add<RectangleMask>();
  return water;
}

void addParticles(Node& column) {
  Node& sheet = AddSheet(column, "Particles, cut off by a mask");
  Node& water = addWater(sheet, 200);
  const auto emit = [&](float x, ParticleSettings settings) {
    auto& view = water.AddChild("Emitter").Add<ParticleView>();
    view.GetRectangle().SetAnchoredPosition({x, -90});
    view.Emitter = Particles(std::move(settings));
  };
  // Coins are thrown up and pulled back down. One that starts straight up at 320 against a pull of
  // 320 rises for one second and 160 high before it falls.
  emit(-150, {.Picture = "ic_coin",
              .PerSecond = 14,
              .Speed = {260, 340},
              .Direction = {75, 105},
              .Pull = {0, -320},
              .Size = {34, 26},
              .Spin = {-180, 180}});
  emit(130, {.PerSecond = 90,
             .Lifetime = {0.6f, 1.4f},
             .Speed = {60, 130},
             .Direction = {80, 100},
             .Area = {60, 0},
             .Size = {70, 10},
             .FirstColor = {1, 0.45f, 0.1f, 0.22f},
             .LastColor = {0.6f, 0.08f, 0, 0},
             .Glows = true});
}

void addClips(Node& column) {
  Node& sheet = AddSheet(column, "Clips on two tracks");
  Node& water = addWater(sheet, 170);
  auto& ship = water.AddChild("Ship").Add<ClipView>();
  ship.GetRectangle().SetAnchoredPosition({0, -22});
  ship.SetFigure("Ship");
  ship.Player()->Play(0, "sail", true);
  // Played on track 1 of the same player, so it runs together with the clip on track 0 instead of
  // replacing it.
  ship.Player()->Play(1, "trade", true);
}

/// Tiles that change their places and colours every second.
class Dance : public Element {
protected:
  void OnStarted() override { StartRoutine(dance()); }

private:
  // Runs without an end. The wait at the start of each round gives control back to the engine;
  // without it the loop would never return. A change takes 0.7 seconds and so is over before the
  // next one, a second later.
  Routine dance() {
    const auto pause = Seconds(1);
    for (int round = 1;; ++round) {
      co_await pause;
      Animate(*this, [&] { change(round); }, {.Duration = 0.7, .Curve = Ease::OutBack});
    }
  }
  // Gives each tile a place that depends on its number and the round. The factor 2 keeps the
  // places distinct for an odd count: with five tiles, round 1 gives 1, 3, 0, 2 and 4. With an
  // even count two tiles would share a place.
  void change(int round) {
    const int count = GetNode().ChildCount();
    for (int index = 0; index < count; ++index) {
      const int place = (index * 2 + round) % count;
      Node& tile = GetNode().Child(index);
      // Place 0 is at x -200 and place 4 at 200, for five tiles. Height and colour follow the
      // place and not the tile, so they change along with it.
      Change(AnchoredPositionOf(tile), {(place - count / 2) * 100, place % 2 == 0 ? 28 : -28});
      Change(ColorOf(*tile.Find<PictureView>()), place % 2 == 0 ? Terracotta : Olive);
    }
  }
};

void addDance(Node& column) {
  Node& sheet = AddSheet(column, "Animated changes");
  Node& room = AddPlace(sheet, "Room", {0, 130});
  for (int index = 0; index < 5; ++index) {
    Rectangle& tile = Rectangle::Of(AddTile(room, std::to_string(index + 1), Sea, {84, 50}));
    tile.SetAnchoredPosition({(index - 2) * 100, 0});
  }
  // Dance treats all children of its node as tiles and expects a PictureView on each, so nothing
  // else may be added to this room.
  room.Add<Dance>();
}

}  // namespace

void BuildMotions(Node& view) {
  Node& sheets = AddPage(view);
  addEases(gallery::AddColumn(sheets), 0, 9);
  addEases(gallery::AddColumn(sheets), 9, std::size(Eases));
  Node& third = gallery::AddColumn(sheets);
  addParticles(third);
  addClips(third);
  addDance(third);
}

}  // namespace game::gallery
