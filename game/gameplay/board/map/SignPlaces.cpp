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

// What a city takes around its middle, with its houses above and its name and price below. Under a tilted camera that
// is more of the board than under one that looks straight down.
constexpr float CityTop = 2.4f;
constexpr float CityBottom = 3.3f;
constexpr float LeastCityWidth = 3.6f;
/// Colonists wait there, ships below its name.
constexpr float CapitalTop = 3.6f;
constexpr float CapitalBottom = 4.2f;
constexpr float LeastCapitalWidth = 5;
constexpr float LetterWidth = 0.57f;
/// Longer names have smaller letters.
constexpr float LongestName = 6;
constexpr float SmallLetterWidth = 0.43f;
/// The sign of what the map gives every Prefect.
constexpr glm::vec2 BonusSize(4, 2);
/// A colonist on the middle of a line.
constexpr float StandSize = 2.4f;
/// From the middle of a line, as a part of its length.
constexpr float FarthestStand = 0.28f;
/// Between the points of a line where a colonist may stand, and which a sign had better not hide.
constexpr float WayStep = 0.5f;
/// In each of them every colonist looks for his place, beside where the others are now.
constexpr int StandRounds = 4;

/// How far from its province's mark a sign may stand, and the steps in which a place is looked for.
constexpr float Reach = 11;
constexpr float Step = 0.5f;

// What is bad about a place, against a unit of distance.
constexpr float OverPlace = 60;
constexpr float TouchingPlace = 30;
constexpr float OverStand = 12;
constexpr float OverWay = 0.35f;
constexpr float OffTheBoard = 200;
constexpr float NearAnotherProvince = 0.5f;
// For each end of the sign and its middle.
constexpr float InAnotherProvince = 2;
constexpr float InNoProvince = 0.7f;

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

float costOf(const engine::Rect& area, const OccupiedBoard& board, std::span<const SignWish> signs,
             const BoardProvince& own) {
  const glm::vec2 middle = area.Center();
  const float distance = std::min(glm::distance(middle, own.Header), glm::distance(middle, own.At));
  float cost = distance;
  for (const auto& place : board.Places) {
    if (const float shared = overlap(area, place)) cost += TouchingPlace + OverPlace * shared;
  }
  for (const auto& stand : board.Stands) cost += OverStand * overlap(area, standAt(stand));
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

/// How much of a sign lies outside its province.
float strangenessOf(const engine::Rect& area, std::span<const SignWish> signs, const BoardProvince& own) {
  float cost = 0;
  for (const float part : {0.f, 0.5f, 1.f}) {
    const glm::vec2 point = area.Min + area.Size * glm::vec2(part, 0.5f);
    if (Contains(own.Area, point)) continue;
    const bool isInAnother =
        std::ranges::any_of(signs, [&](const SignWish& sign) { return Contains(sign.Province->Area, point); });
    cost += isInAnother ? InAnotherProvince : InNoProvince;
  }
  return cost;
}

}  // namespace

OccupiedBoard OccupiedBoard::Of(const BoardFile& file) {
  OccupiedBoard board{.Size = file.Size, .Places = {}, .Stands = {}, .Ways = {}};
  for (const BoardCity* city : file.Cities()) {
    const bool isCapital = city->Type == CityType::Capital;
    const float width = std::max(isCapital ? LeastCapitalWidth : LeastCityWidth, widthOf(city->Name));
    const float top = isCapital ? CapitalTop : CityTop;
    const float bottom = isCapital ? CapitalBottom : CityBottom;
    board.Places.push_back({city->At - glm::vec2(width * 0.5f, bottom), {width, top + bottom}});
  }
  if (file.BonusCoins) board.Places.push_back({*file.BonusCoins - BonusSize * 0.5f, BonusSize});
  std::vector<std::vector<glm::vec2>> lines;
  for (const BoardLine* line : file.Lines()) {
    const auto& points = lines.emplace_back(EvenlySpacedPoints(line->Points, WayStep));
    board.Ways.insert(board.Ways.end(), points.begin(), points.end());
  }
  board.Stands = findStands(lines, board.Places);
  return board;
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
          float cost = costOf(area, taken, signs, *province);
          if (cost < least) cost += strangenessOf(area, signs, *province);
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
