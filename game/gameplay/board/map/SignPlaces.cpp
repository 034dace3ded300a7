#include "game/gameplay/board/map/SignPlaces.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <limits>

#include "game/catalogue/boards/BoardCurve.h"
#include "game/gameplay/board/map/Outlines.h"
#include "game/rules/maps/BoardFile.h"

namespace game {

namespace {

/// What stands at a city, seen from its middle. Under a tilted camera it takes more of the board than under one that
/// looks straight down.
struct Part {
  float Width;
  float Bottom;
  float Top;
};
constexpr Part NamePart{0, -2.35f, -1.4f};
constexpr Part CityParts[] = {{3.6f, -1.4f, 2.4f}, {3, -3.3f, -2.35f}};
/// Colonists wait there, ships below its name.
constexpr Part CapitalParts[] = {{5, -1.4f, 3.6f}, {5, -4.2f, -2.35f}};
/// Ships lie below it.
constexpr Part PlaceAtSea{4, -3.6f, 1.5f};
constexpr float LetterWidth = 0.57f;
/// Longer names have smaller letters.
constexpr float LongestName = 6;
constexpr float SmallLetterWidth = 0.43f;
/// The sign of what the map gives every Prefect.
constexpr glm::vec2 BonusSize(4, 2);
/// A colonist on the middle of a line.
constexpr float StandSize = 2.4f;
/// Where colonists wait in a city, above its houses and below its price.
constexpr float LandingHeights[] = {3.6f, -4.4f};
/// From the middle of a line, as a part of its length.
constexpr float FarthestStand = 0.28f;
/// Between the points of a line where a colonist may stand, and which a sign had better not hide.
constexpr float WayStep = 0.5f;
/// In each of them every colonist looks for his place, beside where the others are now.
constexpr int StandRounds = 4;

/// How far from the middle of its province a sign may stand, and the steps in which a place is looked for.
constexpr float Reach = 11;
constexpr float Step = 0.3f;

// What is bad about a place, against a unit of distance.
constexpr float OverPlace = 60;
constexpr float TouchingPlace = 30;
constexpr float OverStand = 16;
constexpr float OverBetterFree = 2;
constexpr float TooNear = 3;
constexpr float OverWay = 0.35f;
constexpr float OffTheBoard = 200;
constexpr float NearAnotherProvince = 0.5f;
constexpr float AwayFromProvince = 15;
constexpr float NearerToAnother = 60;
constexpr float NearerToAnotherCity = 20;
// For each of the points at which a sign is compared with the land.
constexpr float InAnotherProvince = 12;
constexpr float InNoProvince = 0.7f;
constexpr glm::vec2 ComparedParts[] = {{0, 0}, {0.5f, 0}, {1, 0}, {0, 1}, {0.5f, 1}, {1, 1}, {0.5f, 0.5f}};
/// What a sign had better leave free around it. Under a tilted camera, what stands above and below it comes closer.
constexpr glm::vec2 Around(0.2f, 0.5f);
/// In the second one, the first signs make room for the last ones.
constexpr int SignRounds = 2;

float overlap(const engine::Rect& first, const engine::Rect& second) {
  const glm::vec2 size = glm::min(first.Max(), second.Max()) - glm::max(first.Min, second.Min);
  return size.x > 0 && size.y > 0 ? size.x * size.y : 0;
}

engine::Rect standAt(const glm::vec2& point) {
  return {point - StandSize * 0.5f, glm::vec2(StandSize)};
}

float widthOf(std::string_view name) {
  const auto letters = static_cast<float>(name.size());
  return std::max(std::min(letters * LetterWidth, LongestName), letters * SmallLetterWidth);
}

std::vector<glm::vec2> findStands(const std::vector<std::vector<glm::vec2>>& lines,
                                  const std::vector<engine::Rect>& places) {
  std::vector<glm::vec2> stands;
  for (const auto& points : lines) stands.push_back(points[points.size() / 2]);
  const auto costAt = [&](size_t line, const glm::vec2& point) {
    const engine::Rect stand = standAt(point);
    float cost = 0;
    for (const auto& place : places) cost += overlap(stand, place);
    for (size_t other = 0; other < stands.size(); ++other) {
      if (other != line) cost += overlap(stand, standAt(stands[other]));
    }
    return cost;
  };
  for (int round = 0; round < StandRounds; ++round) {
    for (size_t line = 0; line < lines.size(); ++line) {
      const auto& points = lines[line];
      float least = std::numeric_limits<float>::max();
      for (size_t i = 0; i < points.size(); ++i) {
        const float aside = std::abs(static_cast<float>(i) / std::max<float>(points.size() - 1, 1) - 0.5f);
        if (aside > FarthestStand) continue;
        const float cost = aside + costAt(line, points[i]);
        if (cost >= least) continue;
        least = cost;
        stands[line] = points[i];
      }
    }
  }
  return stands;
}

engine::Rect rectOf(const Part& part, const glm::vec2& middle) {
  return {middle + glm::vec2(-part.Width * 0.5f, part.Bottom), {part.Width, part.Top - part.Bottom}};
}

/// The land of a province. Most of a board is far from it.
struct Land {
  const BoardOutlines* Area;
  engine::Rect Bounds;

  explicit Land(const BoardProvince& province) : Area(&province.Area) {
    glm::vec2 low(std::numeric_limits<float>::max()), high(-low);
    for (const auto& outline : *Area) {
      for (const glm::vec2& point : outline) {
        low = glm::min(low, point);
        high = glm::max(high, point);
      }
    }
    Bounds = {low, high - low};
  }

  bool Holds(const glm::vec2& point) const { return Bounds.Contains(point) && Contains(*Area, point); }
  bool IsNearerThan(float distance, const engine::Rect& thing) const {
    const glm::vec2 gap = glm::max(glm::max(Bounds.Min - thing.Max(), thing.Min - Bounds.Max()), glm::vec2(0));
    return glm::length(gap) < distance && DistanceBetween(*Area, thing) < distance;
  }
};

float distanceToCityOf(const BoardProvince& province, const glm::vec2& point) {
  float least = std::numeric_limits<float>::max();
  for (const auto& city : province.Cities) least = std::min(least, glm::distance(city.At, point));
  return least;
}

/// How far a sign leads away from its province. Gives up where it is too much already.
float strangenessOf(const engine::Rect& area, std::span<const SignWish> signs, std::span<const Land> lands,
                    size_t index, float least) {
  const Land& own = lands[index];
  const float away = DistanceBetween(*own.Area, area);
  float cost = AwayFromProvince * away;
  const glm::vec2 middle = area.Center();
  if (!own.Holds(middle)) {
    const float distance = distanceToCityOf(*signs[index].Province, middle);
    for (const auto& sign : signs) {
      cost += NearerToAnotherCity * std::max(distance - distanceToCityOf(*sign.Province, middle), 0.f);
    }
  }
  for (const glm::vec2& part : ComparedParts) {
    if (cost >= least) return cost;
    const glm::vec2 point = area.Min + area.Size * part;
    if (own.Holds(point)) continue;
    const bool isInAnother = std::ranges::any_of(lands, [&](const Land& land) { return land.Holds(point); });
    cost += isInAnother ? InAnotherProvince : InNoProvince;
  }
  const auto isNearer = [&](const Land& land) { return land.IsNearerThan(away, area); };
  return away > 0 && std::ranges::any_of(lands, isNearer) ? cost + NearerToAnother : cost;
}

/// Gives up where it is too much already.
float costOf(const engine::Rect& area, const OccupiedBoard& board, std::span<const SignWish> signs,
             const BoardProvince& own, float least) {
  const glm::vec2 middle = area.Center();
  const float distance = glm::distance(middle, own.At);
  const engine::Rect whole{-board.Size * 0.5f, board.Size};
  float cost = distance + OffTheBoard * (area.Size.x * area.Size.y - overlap(area, whole));
  const engine::Rect roomy{area.Min - Around, area.Size + 2.f * Around};
  for (const auto& place : board.Places) {
    if (cost >= least) return cost;
    if (const float shared = overlap(area, place)) cost += TouchingPlace + OverPlace * shared;
    cost += TooNear * overlap(roomy, place);
  }
  for (const auto& free : board.BetterFree) cost += OverBetterFree * overlap(area, free);
  for (const auto& stand : board.Stands) cost += OverStand * overlap(area, standAt(stand));
  const auto isHidden = [&](const glm::vec2& way) { return area.Contains(way); };
  cost += OverWay * static_cast<float>(std::ranges::count_if(board.Ways, isHidden));
  for (const auto& sign : signs) {
    const float other = glm::distance(middle, sign.Province->At);
    if (sign.Province != &own && other < distance) cost += NearAnotherProvince * (distance - other);
  }
  return cost;
}

/// All steps within reach, the shortest first.
std::vector<glm::vec2> makeSteps() {
  std::vector<glm::vec2> steps;
  for (float y = -Reach; y <= Reach; y += Step) {
    for (float x = -Reach; x <= Reach; x += Step) steps.emplace_back(x, y);
  }
  std::ranges::sort(steps, {}, [](const glm::vec2& step) { return glm::length(step); });
  return steps;
}

engine::Rect findPlace(const OccupiedBoard& board, std::span<const SignWish> signs, std::span<const Land> lands,
                       size_t index) {
  static const auto steps = makeSteps();
  const auto& [province, size] = signs[index];
  engine::Rect best;
  float least = std::numeric_limits<float>::max();
  for (const glm::vec2& step : steps) {
    if (glm::length(step) >= least) break;
    const engine::Rect area{province->At + step - size * 0.5f, size};
    float cost = costOf(area, board, signs, *province, least);
    if (cost < least) cost += strangenessOf(area, signs, lands, index, least - cost);
    if (cost >= least) continue;
    least = cost;
    best = area;
  }
  return best;
}

}  // namespace

OccupiedBoard OccupiedBoard::Of(const BoardFile& file) {
  OccupiedBoard board{.Size = file.Size, .Places = {}, .BetterFree = {}, .Stands = {}, .Ways = {}};
  const auto isCapital = [](const BoardCity* city) { return city->Type == CityType::Capital; };
  const auto cities = file.Cities();
  const bool hasCapital = std::ranges::any_of(cities, isCapital);
  for (const BoardCity* city : cities) {
    const auto& parts = isCapital(city) ? CapitalParts : CityParts;
    for (const Part& part : parts) board.Places.push_back(rectOf(part, city->At));
    board.Places.push_back(rectOf({widthOf(city->Name), NamePart.Bottom, NamePart.Top}, city->At));
    if (hasCapital) continue;
    for (const float height : LandingHeights) board.BetterFree.push_back(standAt(city->At + glm::vec2(0, height)));
  }
  for (const BoardSeaStart& start : file.SeaStarts) board.Places.push_back(rectOf(PlaceAtSea, start.At));
  for (const BoardTradingPost& post : file.Posts) board.Places.push_back(rectOf(PlaceAtSea, post.At));
  if (file.BonusCoins) board.Places.push_back({*file.BonusCoins - BonusSize * 0.5f, BonusSize});
  std::vector<std::vector<glm::vec2>> lines;
  for (const BoardLine* line : file.Lines()) {
    const auto& points = lines.emplace_back(EvenlySpacedPoints(line->Points, WayStep));
    board.Ways.insert(board.Ways.end(), points.begin(), points.end());
  }
  auto taken = board.Places;
  taken.insert(taken.end(), board.BetterFree.begin(), board.BetterFree.end());
  board.Stands = findStands(lines, taken);
  return board;
}

std::vector<glm::vec2> FindSignPlaces(const OccupiedBoard& board, std::span<const SignWish> signs) {
  OccupiedBoard taken = board;
  std::vector<Land> lands;
  for (const auto& sign : signs) lands.emplace_back(*sign.Province);
  const size_t first = taken.Places.size();
  taken.Places.resize(first + signs.size());
  for (int round = 0; round < SignRounds; ++round) {
    for (size_t i = 0; i < signs.size(); ++i) {
      taken.Places[first + i] = {};
      taken.Places[first + i] = findPlace(taken, signs, lands, i);
    }
  }
  std::vector<glm::vec2> places;
  for (size_t i = 0; i < signs.size(); ++i) places.push_back(taken.Places[first + i].Center());
  return places;
}

}  // namespace game
