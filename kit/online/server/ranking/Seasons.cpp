#include "kit/online/server/ranking/Seasons.h"

#include <fmt/format.h>

#include <chrono>
#include <cstdio>

#include "kit/online/records/RoomState.h"

namespace game::online::systems {

namespace {

using namespace std::chrono;

constexpr int32_t MonthsOfSeason = 3;

struct LeagueStart {
  League Id;
  const char* Name;
  int32_t MinScore;
};
constexpr LeagueStart Leagues[] = {
    {League::Bronze, "LKey_League_Bronze", 0},       {League::Silver, "LKey_League_Silver", 1'100},
    {League::Gold, "LKey_League_Gold", 1'250},       {League::Platinum, "LKey_League_Platinum", 1'400},
    {League::Diamond, "LKey_League_Diamond", 1'600},
};

/// The time at which a day begins, in units of 100 nanoseconds since 1601, UTC.
int64_t fileTimeOf(sys_days day) {
  constexpr int64_t UnitsOfSecond = 10'000'000;
  const auto since1601 = day - sys_days(year(1601) / January / 1);
  return duration_cast<seconds>(since1601).count() * UnitsOfSecond;
}

SeasonData seasonOf(year_month first) {
  const auto id = fmt::format("{:04}_{:02}_01_A", static_cast<int>(first.year()), static_cast<unsigned>(first.month()));
  return {
      .seasonId = id,
      .seasonNameLKey = fmt::format("LKey_Season_{}", (static_cast<unsigned>(first.month()) - 1) / MonthsOfSeason + 1),
      .startTimestamp = fileTimeOf(sys_days(first / 1)),
      .endTimestamp = fileTimeOf(sys_days((first + months(MonthsOfSeason)) / 1))};
}

}  // namespace

SeasonData SeasonAt(int64_t milliseconds) {
  const year_month_day day(floor<days>(sys_time<std::chrono::milliseconds>(std::chrono::milliseconds(milliseconds))));
  const auto month = static_cast<unsigned>(day.month());
  return seasonOf(day.year() / std::chrono::month(month - (month - 1) % MonthsOfSeason));
}

std::optional<SeasonData> FindSeason(const std::string& id) {
  int year = 0;
  unsigned month = 0;
  if (std::sscanf(id.c_str(), "%4d_%2u_01_A", &year, &month) != 2 || month < 1 || month > 12) return {};
  const auto season = seasonOf(std::chrono::year(year) / std::chrono::month(month));
  return season.seasonId == id ? std::optional(season) : std::nullopt;
}

SeasonLeaderboardMetadata_core SeasonDefinitions() {
  SeasonLeaderboardMetadata_core definitions;
  for (const auto& league : Leagues) {
    const auto bit = static_cast<int32_t>(league.Id);
    definitions.leagueDefinitions[bit] = {league.Name, league.MinScore, bit, {}};
    definitions.leagueMinScoreMap.minScoreMap.push_back({league.MinScore, bit});
  }
  return definitions;
}

PointsEconomyDefinition SeasonEconomy() {
  return {.minEloScore = 100,
          .startEloScore = 1'000,
          .minEloScoreToBeDecayed = 1'400,
          .targetAveragePointsPerPlayer = 1'000};
}

int32_t LeagueOf(int64_t score) {
  int32_t found = 0;
  for (const auto& league : Leagues) {
    if (score >= league.MinScore) found = static_cast<int32_t>(league.Id);
  }
  return found;
}

}  // namespace game::online::systems
