/*
 * Turns server records and season data into the types of the leaderboard, and gives the present
 * time in the units in which seasons are stored.
 */
#include "kit/online/systems/ranking/LeaderboardRecords.h"

#include <charconv>
#include <chrono>

#include "kit/online/records/Json.h"

namespace game::online::systems {

namespace {

template <typename T>
T numberOf(const std::string& text) {
  T number{};
  // On failure, from_chars leaves `number` at 0, also when the value doesn't fit T. Text after the
  // digits is ignored: "12x" gives 12.
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

SeasonStatus statusOf(const SeasonData& season, int64_t now) {
  if (season.startTimestamp < now && now < season.endTimestamp) return SeasonStatus::Current;
  if (now < season.startTimestamp) return SeasonStatus::Next;
  return season.endTimestamp < now ? SeasonStatus::Previous : SeasonStatus::Invalid;
}

}  // namespace

LeaderboardRecord_core GetLeaderboardRecordFromIApiElement(const ApiLeaderboardRecord& record) {
  return {.leaderboardId = record.LeaderboardId,
          .username = record.Username,
          .ownerId = record.OwnerId,
          .score = numberOf<float>(record.Score),
          .subscore = numberOf<int64_t>(record.Subscore),
          .rank = numberOf<int32_t>(record.Rank),
          .scoreUpdates = record.NumScore,
          .customData = FromJson<LeaderboardRecordCustomData_core>(record.Metadata)};
}

LeaderboardData_core GetLeaderboardData(const SeasonData& season, int64_t now) {
  return {statusOf(season, now), season.startTimestamp, season.endTimestamp, season.seasonNameLKey};
}

int64_t SeasonTimeNow() {
  using namespace std::chrono;
  using Units = duration<int64_t, std::ratio<1, 10'000'000>>;
  constexpr sys_days Beginning = year(1601) / January / 1;
  // The system clock counts from 1970, so the 134,774 days since 1601 are added, which is
  // 116,444,736,000,000,000 units.
  return (duration_cast<Units>(system_clock::now().time_since_epoch()) + Units(sys_days() - Beginning)).count();
}

}  // namespace game::online::systems
