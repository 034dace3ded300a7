#include <gtest/gtest.h>

#include "game/online/roomgame/SeatColors.h"

namespace game {

namespace {

using enum PlayerColor;

std::vector<Seat> seatsWith(std::vector<std::pair<PlayerColor, int32_t>> places) {
  std::vector<Seat> seats;
  for (const auto& [color, slot] : places) seats.push_back({.PlayerColor = color, .SlotId = slot});
  return seats;
}

TEST(SeatColorsTest, TeamsFollowSlotsAndTheColoursThatAreTaken) {
  const auto teams = GetTeamData(seatsWith({{Blue, 4}, {Red, 0}, {Invalid, 1}}), 6);
  const std::vector<TeamData> expected = {
      {0, GroupColor::Red, {Red}, {0, 1}},
      {1, GroupColor::Green, {}, {}},
      {2, GroupColor::Blue, {Blue}, {4}},
  };
  EXPECT_EQ(teams, expected);
  // No room is created with such numbers, but a malicious server may send them.
  for (const int32_t places : {0, -2, 20'000'000}) EXPECT_EQ(GetTeamData({}, places).size(), 3U) << places;
}

TEST(SeatColorsTest, AGameOfTeamsNeedsWholeTeams) {
  EXPECT_TRUE(AreTeamsComplete(seatsWith({{Red, 0}, {Yellow, 1}, {Blue, 4}, {Purple, 5}}), 6));
  EXPECT_FALSE(AreTeamsComplete(seatsWith({{Red, 0}, {Yellow, 1}, {Blue, 4}, {Purple, -1}}), 6));
  EXPECT_FALSE(AreTeamsComplete(seatsWith({{Red, 0}, {Yellow, 1}, {Blue, 3}, {Purple, 4}}), 6));
  EXPECT_FALSE(AreTeamsComplete(seatsWith({{Red, 0}, {Yellow, 1}}), 6));
}

TEST(SeatColorsTest, EverybodyGetsAColourOfHisTeamOrTheNextFreeOne) {
  auto seats = seatsWith({{Invalid, 3}, {Green, 2}, {Invalid, 0}});
  FillInColors(seats, true, 4);
  EXPECT_EQ(seats[0].PlayerColor, Orange);
  EXPECT_EQ(seats[2].PlayerColor, Red);

  seats = seatsWith({{Invalid, -1}, {Red, -1}, {Invalid, -1}});
  FillInColors(seats, false, 4);
  EXPECT_EQ(seats[0].PlayerColor, Yellow);
  EXPECT_EQ(seats[2].PlayerColor, Green);
}

}  // namespace

}  // namespace game
