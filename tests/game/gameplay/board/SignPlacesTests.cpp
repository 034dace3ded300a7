#include <gtest/gtest.h>

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <limits>

#include "game/foundation/EnumNames.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/map/Outlines.h"
#include "game/gameplay/board/map/SignPlaces.h"
#include "game/gameplay/board/provinces/ProvinceBonusToken.h"
#include "game/rules/maps/BoardFile.h"

namespace {

using namespace game;

bool doOverlap(const engine::Rect& first, const engine::Rect& second) {
  const glm::vec2 size = glm::min(first.Max(), second.Max()) - glm::max(first.Min, second.Min);
  return size.x > 0 && size.y > 0;
}

/// How much of a sign lies over an area.
int pointsWithin(const BoardOutlines& area, const engine::Rect& sign) {
  int count = 0;
  for (float x = 0; x <= 1; x += 0.1f) {
    for (float y = 0; y <= 1; y += 0.25f) count += Contains(area, sign.Min + sign.Size * glm::vec2(x, y));
  }
  return count;
}

float distanceToCity(const BoardProvince& province, const glm::vec2& place) {
  float least = std::numeric_limits<float>::max();
  for (const auto& city : province.Cities) least = std::min(least, glm::distance(city.At, place));
  return least;
}

TEST(SignPlaces, StandAtTheirProvinceAndHideNoCityAndNoOtherSignOnAnyBoard) {
  for (int map = 1; map <= static_cast<int>(MapName::IoniumSmall); ++map) {
    const BoardFile file = ReadBoard(static_cast<MapName>(map));
    std::vector<SignWish> wishes;
    for (const auto& province : file.Provinces) {
      wishes.push_back({&province, SignSize(province) / UnitsPerBoardUnit});
    }
    auto taken = OccupiedBoard::Of(file).Places;
    const auto places = FindSignPlaces(OccupiedBoard::Of(file), wishes);
    for (size_t i = 0; i < places.size(); ++i) {
      const engine::Rect sign{places[i] - wishes[i].Size * 0.5f, wishes[i].Size};
      for (const auto& other : taken) {
        EXPECT_FALSE(doOverlap(sign, other)) << NameOf(file.Map) << ": " << file.Provinces[i].Name;
      }
      taken.push_back(sign);
      const auto& own = file.Provinces[i];
      const float away = DistanceBetween(own.Area, sign);
      EXPECT_LT(away, 2.5f) << NameOf(file.Map) << ": " << own.Name;
      const bool isOnLand = Contains(own.Area, places[i]);
      for (const auto& other : file.Provinces) {
        EXPECT_TRUE(isOnLand || distanceToCity(other, places[i]) >= distanceToCity(own, places[i]))
            << NameOf(file.Map) << ": " << own.Name << " at a city of " << other.Name;
        EXPECT_GE(DistanceBetween(other.Area, sign), away)
            << NameOf(file.Map) << ": " << own.Name << " at " << other.Name;
        EXPECT_LE(pointsWithin(other.Area, sign), pointsWithin(own.Area, sign) + 10)
            << NameOf(file.Map) << ": " << own.Name << " on " << other.Name;
      }
    }
  }
}

TEST(SignPlaces, LeaveRoomBelowACityForTheTiltedView) {
  BoardProvince province{};
  province.Area = {{{-20, -20}, {20, -20}, {20, 20}, {-20, 20}}};
  const OccupiedBoard board{
      .Size = {40, 40}, .Places = {{{-8, 0}, {16, 12}}}, .BetterFree = {}, .Stands = {}, .Ways = {}};
  const SignWish wish{&province, {4, 2}};
  const auto places = FindSignPlaces(board, {&wish, 1});
  EXPECT_LT(places.at(0).y + 1, -0.3f);
}

}  // namespace
