#pragma once

#include <optional>

#include "kit/online/records/SeasonRecords.h"
#include "kit/online/systems/GameServerClient.h"

namespace game::online::systems {

/// One player in a season's leaderboard.
struct LeaderboardRecord_core {
  std::string leaderboardId = {};
  std::string username = {};
  std::string ownerId = {};
  float score = 0;
  int64_t subscore = 0;
  int32_t rank = 0;
  /// How often the score was written.
  int32_t scoreUpdates = 0;
  std::optional<LeaderboardRecordCustomData_core> customData = {};
};
/// Converts a record of the server. Numbers that can't be read become 0.
LeaderboardRecord_core GetLeaderboardRecordFromIApiElement(const ApiLeaderboardRecord& record);

enum class SeasonStatus : int32_t { Invalid, Previous, Current, Next };

struct LeaderboardData_core {
  SeasonStatus seasonStatus = SeasonStatus::Invalid;
  // The beginning and the end of the season, in units of 100 nanoseconds since 1601, UTC.
  int64_t startDate = 0;
  int64_t endDate = 0;
  std::string seasonLKey = {};
};
LeaderboardData_core GetLeaderboardData(const SeasonData& season, int64_t now);
/// The present time in units of 100 nanoseconds since 1601, UTC, like the times of seasons.
int64_t SeasonTimeNow();

}  // namespace game::online::systems
