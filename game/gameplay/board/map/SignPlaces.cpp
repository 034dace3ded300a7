#include "game/gameplay/board/map/SignPlaces.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <limits>

#include "game/catalogue/boards/BoardCurve.h"
#include "game/rules/maps/BoardFile.h"

namespace game {

namespace {

// What a city takes around its middle, with its houses above and its name and price below. Under a tilted camera that
// is more of the board than under one that looks straight down.
constexpr float CityTop = 2.6f;
constexpr float CityBottom = 3.8f;
constexpr float LeastCityWidth = 3.6f;
constexpr float LetterWidth = 0.55f;
/// The sign of what the map gives every Prefect.
constexpr glm::vec2 BonusSize(4, 2);
/// A colonist on the middle of a line.
constexpr float StandSize = 2.4f;
/// From the middle of a line, as a part of its length.
constexpr float FarthestStand = 0.22f;
/// Between the points of a line that a sign had better not hide.
constexpr float WayStep = 0.5f;

/// How far from its province's mark a sign may stand, and the steps in which a place is looked for.
constexpr float Reach = 9;
constexpr float Step = 0.5f;

// What is bad about a place, against a unit of distance.
constexpr float OverPlace = 60;
constexpr float TouchingPlace = 30;
constexpr float OverStand = 12;
constexpr float OverWay = 0.35f;
constexpr float OffTheBoard = 200;
constexpr float NearAnotherProvince = 0.5f;

float overlap(const engine::Rect& first, const engine::Rect& second) {
  const glm::vec2 size = glm::min(first.Max(), second.Max()) - glm::max(first.Min, second.Min);
  return size.x > 0 && size.y > 0 ? size.x * size.y : 0;
}

float costOf(const engine::Rect& area, const OccupiedBoard& board, std::span<const SignWish> signs,
             const BoardProvince& own) {
  const glm::vec2 middle = area.Center();
  const float distance = std::min(glm::distance(middle, own.Header), glm::distance(middle, own.At));
  float cost = distance;
  for (const auto& place : board.Places) {
    if (const float shared = overlap(area, place)) cost += TouchingPlace + OverPlace * shared;
  }
  for (const auto& stand : board.Stands) cost += OverStand * overlap(area, stand);
  const auto isHidden = [&](const glm::vec2& way) { return area.Contains(way); };
  cost += OverWay * static_cast<float>(std::ranges::count_if(board.Ways, isHidden));
  const engine::Rect whole{-board.Size * 0.5f, board.Size};
  cost += OffTheBoard * (area.Size.x * area.Size.y - overlap(area, whole));
  for (const auto& sign : signs) {
    const float other = glm::distance(middle, sign.Province->At);
    if (sign.Province != &own && other < distance) cost += NearAnotherProvince * (distance - other);
  }
  return cost;
}

}  // namespace

OccupiedBoard OccupiedBoard::Of(const BoardFile& file) {
  OccupiedBoard board{.Size = file.Size, .Places = {}, .Stands = {}, .Ways = {}};
  for (const BoardCity* city : file.Cities()) {
    const float width = std::max(LeastCityWidth, LetterWidth * static_cast<float>(city->Name.size()));
    board.Places.push_back({city->At - glm::vec2(width * 0.5f, CityBottom), {width, CityTop + CityBottom}});
  }
  if (file.BonusCoins) board.Places.push_back({*file.BonusCoins - BonusSize * 0.5f, BonusSize});
  for (const BoardLine* line : file.Lines()) {
    const auto points = EvenlySpacedPoints(line->Points, WayStep);
    board.Ways.insert(board.Ways.end(), points.begin(), points.end());
    board.Stands.push_back({board.StandOn(*line) - StandSize * 0.5f, glm::vec2(StandSize)});
  }
  return board;
}

glm::vec2 OccupiedBoard::StandOn(const BoardLine& line) const {
  const auto points = EvenlySpacedPoints(line.Points, WayStep);
  const auto last = static_cast<float>(points.size() - 1);
  glm::vec2 best = points[points.size() / 2];
  float least = std::numeric_limits<float>::max();
  for (size_t i = 0; i < points.size(); ++i) {
    const float aside = std::abs(static_cast<float>(i) / std::max(last, 1.f) - 0.5f);
    if (aside > FarthestStand) continue;
    const engine::Rect stand{points[i] - StandSize * 0.5f, glm::vec2(StandSize)};
    float cost = aside;
    for (const auto& place : Places) cost += overlap(stand, place);
    if (cost >= least) continue;
    least = cost;
    best = points[i];
  }
  return best;
}

std::vector<glm::vec2> FindSignPlaces(const OccupiedBoard& board, std::span<const SignWish> signs) {
  OccupiedBoard taken = board;
  std::vector<glm::vec2> places;
  for (const auto& [province, size] : signs) {
    engine::Rect best;
    float least = std::numeric_limits<float>::max();
    for (const glm::vec2& mark : {province->Header, province->At}) {
      for (float y = -Reach; y <= Reach; y += Step) {
        for (float x = -Reach; x <= Reach; x += Step) {
          const engine::Rect area{mark + glm::vec2(x, y) - size * 0.5f, size};
          const float cost = costOf(area, taken, signs, *province);
          if (cost >= least) continue;
          least = cost;
          best = area;
        }
      }
    }
    taken.Places.push_back(best);
    places.push_back(best.Center());
  }
  return places;
}

}  // namespace game
