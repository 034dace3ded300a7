#include "game/gameplay/board/colonists/ColonistsController.h"

#include <algorithm>
#include <numbers>

#include "engine/motion/Polyline.h"
#include "game/gameplay/board/camera/MatchRotationWithCamera.h"
#include "game/gameplay/board/canvas/BoardCanvas.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

/// How much larger a piece becomes until the middle of its move, as a part of its size.
constexpr float Growth = 0.15f;

/// The duration of a move in seconds. `length` is the length of the way in units of the canvas.
double flightTime(float length) {
  return (0.0108 * length + 12.9328) / 30;
}

}  // namespace

/// Whether the first point of a line's curve is nearer to the next place of a move than the last point is.
bool ColonistsController::beginsAt(const std::vector<glm::vec2>& curve, Entity next) const {
  const auto* line = Canvas->FindLine(next);
  const auto ends = line ? line->Curve() : std::vector{Canvas->PositionOf(next)};
  const auto distance = [&](const glm::vec2& point) {
    return std::min(glm::distance(point, ends.front()), glm::distance(point, ends.back()));
  };
  return distance(curve.front()) < distance(curve.back());
}

std::vector<glm::vec2> ColonistsController::pointsOf(const std::vector<Entity>& way) const {
  std::vector<glm::vec2> points{Canvas->PositionOf(way.front())};
  for (size_t i = 0; i < way.size(); ++i) {
    const auto* line = Canvas->FindLine(way[i]);
    if (!line) {
      points.push_back(Canvas->PositionOf(way[i]));
      continue;
    }
    auto curve = line->Curve();
    const auto stand = [&] {
      const auto distance = [at = Canvas->PositionOf(way[i])](const glm::vec2& point) {
        return glm::distance(point, at);
      };
      return std::ranges::min_element(curve, {}, distance);
    };
    if (i == 0) {
      if (beginsAt(curve, way[1])) std::ranges::reverse(curve);
      points.insert(points.end(), stand(), curve.end());
      continue;
    }
    const glm::vec2 from = points.back();
    if (glm::distance(curve.back(), from) < glm::distance(curve.front(), from)) std::ranges::reverse(curve);
    if (i + 1 == way.size()) {
      points.insert(points.end(), curve.begin(), stand());
      points.push_back(Canvas->PositionOf(way[i]));
    } else if (!beginsAt(curve, way[i + 1])) {
      points.insert(points.end(), curve.begin(), curve.end());
    }
  }
  return points;
}

void ColonistsController::MoveColonistWithAnimation(int32_t playerId, ColonistType type, const std::vector<Entity>& way,
                                                    std::function<void()> afterAnimation) {
  const auto& model = GameOf(*this);
  if (way.size() < 2) return afterAnimation();
  auto points = pointsOf(way);
  const auto before = std::ranges::find_if(
      flights, [&](const Flight& flight) { return flight.Player == playerId && flight.Target == way.front(); });
  if (before != flights.end()) {
    points.front() = engine::Rectangle::Of(*before->Place).AnchoredPosition();
    land(before);
  }

  engine::Node& place = look::AddBox(GetNode(), "Flight").GetNode();
  place.Add<MatchRotationWithCamera>();
  engine::Rectangle::Of(place).SetAnchoredPosition(points.front());
  auto& piece = AddColonist(place);
  piece.StandsOnBoard = true;
  piece.Setup(model, playerId, type, 1);
  flights.push_back({playerId, way.back(), place, std::move(afterAnimation)});
  Canvas->SetIncomingColonist(way.back(), playerId, type);
  Canvas->RequestRefresh();

  FxSingleton_core::Instance().PlayFx(SoundType::LandColonistMoveStart);
  const double duration = flightTime(engine::LengthOf(points));
  engine::Run(piece,
              [&place, &piece, points](float part) {
                engine::Rectangle::Of(place).SetAnchoredPosition(engine::PointAlong(points, part));
                const float height = std::sin(part * std::numbers::pi_v<float>);
                piece.SetHeight(height);
                piece.GetTransform().SetLocalScale(glm::vec3(1 + Growth * height));
              },
              {.Duration = duration, .Curve = engine::Ease::Smooth})
      .SetCompletion([this, flight = std::prev(flights.end())] {
        FxSingleton_core::Instance().PlayFx(SoundType::LandColonistMoveEnd);
        land(flight);
      });
}

/// Ends the animation of a move, and calls its completion function exactly once.
void ColonistsController::land(std::list<Flight>::iterator flight) {
  const Flight landed = std::move(*flight);
  flights.erase(flight);
  if (landed.Place) landed.Place->DestroyNow();
  Canvas->ResetIncomingColonist(landed.Target);
  Canvas->RequestRefresh();
  if (landed.AfterAnimation) landed.AfterAnimation();
}

void ColonistsController::Refresh(bool hardRefresh) {
  while (hardRefresh && !flights.empty()) land(flights.begin());
}

}  // namespace game
