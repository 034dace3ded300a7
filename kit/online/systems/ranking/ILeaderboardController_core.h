#pragma once

#include <map>
#include <vector>

#include "engine/events/Event.h"
#include "kit/online/systems/ranking/LeaderboardRecords.h"

namespace game::online::systems {

enum class LoadingRecordsCourse : int32_t {
  Invalid,
  /// The records below the loaded ones.
  Next,
  /// The records above the loaded ones.
  Previous,
};

enum class LeaderboardControllerInteractionResult : int32_t {
  Unknown,
  Ok,
  Failed,
  RequestNotSupportedForThisDepthLevel,
  RecordsRefreshed,
  NewRecordsRequested,
  NullOrInvalidParams,
};

enum class RankedPosition_core : int32_t { First, Second, Third, AnyOther };

/// The leaderboard of one season. The results of requests follow as events.
class ILeaderboardController_core {
public:
  using Result = LeaderboardControllerInteractionResult;
  using RecordsByRank = std::map<int32_t, LeaderboardRecord_core>;
  using RecordsByUser = std::map<std::string, LeaderboardRecord_core>;

  virtual ~ILeaderboardController_core() = default;

  /// The id of the season; empty until the server has sent it.
  virtual std::string GetControlledLeaderboardId() const = 0;
  /// How points are given in the current season; nullopt for past seasons.
  virtual std::optional<PointsEconomyDefinition> GetSeasonBasicEconomyInfo() const = 0;

  virtual Result RequestRefreshAllCachedRecords() = 0;
  /// Requests the first `range.second - range.first` records of the leaderboard, wherever the range begins.
  virtual Result RequestLoadOrRefreshRecordInRange(std::pair<int32_t, int32_t> range) = 0;
  /// Requests up to `limit` records, from the one that is `offset` places above this score downwards.
  virtual Result RequestLoadOrRefreshRecordsFromScore(int32_t score, int32_t limit, int32_t offset) = 0;
  virtual Result RequestLoadOrRefreshAdditionalRecords(LoadingRecordsCourse loadingCourse, int32_t limit) = 0;
  virtual Result RequestLoadOrRefreshLeaderboardData() = 0;
  virtual Result RequestRefreshLocalPlayerData() = 0;
  virtual Result RequestLoadOrRefreshFriendsRecords() = 0;
  virtual Result RequestLoadOrRefreshRecordsForUsersOfIds(const std::vector<std::string>& usersIds) = 0;
  virtual Result RequestLoadRecordsAroundUserOfId(const std::string& userId, int32_t recordsLimit) = 0;

  virtual RecordsByRank GetAllCachedLeaderboardRecords() const = 0;
  virtual std::optional<LeaderboardRecord_core> GetCachedLocalLeaderboardRecord() const = 0;
  virtual RecordsByUser GetCachedLeaderboardRecordsOfFriends() const = 0;
  virtual std::optional<LeaderboardData_core> GetCachedLeaderboardData() const = 0;
  virtual bool IsControllerInitializedAndReady() const = 0;
  /// The leagues of the season, sorted from the lowest to the highest.
  virtual std::vector<LeagueDefinition_core> GetSeasonLeaguesDefinitions() const = 0;

  engine::Event<void(const RecordsByUser& records)> OnLeaderboardFriendsRecordsRefreshed;
  /// Raised with the user's own record; nullopt if he hasn't played in this season.
  engine::Event<void(const std::optional<LeaderboardRecord_core>& record)> OnLeaderboardLocalPlayerRecordRefreshed;
  engine::Event<void(const std::string& error)> OnLeaderboardLocalPlayerRecordRefreshFailed;
  /// Raised with one entry for each user whose record was requested.
  engine::Event<void(const std::map<std::string, std::optional<LeaderboardRecord_core>>& records)>
      OnLeaderboardRecordsOfUserIdsRefreshed;
  engine::Event<void(const std::string& error)> OnLeaderboardRecordsOfUserIdsRefreshFailed;
  engine::Event<void(const std::string& userId, const RecordsByRank& records)> OnLeaderboardRecordsAroundUserReceived;
  engine::Event<void(const std::string& error)> OnLeaderboardRecordsAroundUserFailed;
  /// Raised with a page of records, and with its first and last rank; both ranks are 0 for an empty page.
  engine::Event<void(const RecordsByRank& records, std::pair<int32_t, int32_t> range)> OnLeaderboardRecordsRefreshed;
  engine::Event<void(const LeaderboardData_core& data)> OnLeaderboardDataRefreshed;
  engine::Event<void()> OnControllerInitialized;
};

}  // namespace game::online::systems
