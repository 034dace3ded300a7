#pragma once

#include "kit/online/systems/OnlineSystem_core.h"
#include "kit/online/systems/ranking/ILeaderboardController_core.h"
#include "kit/online/systems/session/IAuthorizationSystem_core.h"

namespace game::online::systems {

/// Which requests a controller supports.
enum class LeaderboardControllerDepthLevel : int32_t { Invalid, Shallow, Deep, Full };

/// A place from which further records can be loaded.
struct LeaderboardCursor {
  /// The server's cursor; empty if there are no further records.
  std::string Cursor;
  /// The number of records between this place and the place of MainCursorScore.
  int32_t OffsetFromMainCursor = 0;
};

/// The loaded part of a leaderboard, from the upper cursor to the lower one. This part lies around the place of a
/// score.
struct CurrentLeaderboardPointer {
  LeaderboardCursor UpperCursor;
  LeaderboardCursor LowerCursor;
  int32_t MainCursorScore = 0;
};

class LeaderboardController_core : public OnlineSystem_core, public ILeaderboardController_core {
public:
  /// If `season` is nullopt, the controller asks the server for the current one.
  LeaderboardController_core(const GameServer& server, const ISessionProvider_core& session,
                             std::optional<SeasonData> season, LeaderboardControllerDepthLevel depthLevel);

  std::string GetControlledLeaderboardId() const override { return seasonData ? seasonData->seasonId : ""; }
  std::optional<PointsEconomyDefinition> GetSeasonBasicEconomyInfo() const override;
  Result RequestRefreshAllCachedRecords() override { return ifFull(Result::Unknown); }
  Result RequestLoadOrRefreshRecordInRange(std::pair<int32_t, int32_t> range) override;
  Result RequestLoadOrRefreshRecordsFromScore(int32_t score, int32_t limit, int32_t offset) override;
  Result RequestLoadOrRefreshAdditionalRecords(LoadingRecordsCourse loadingCourse, int32_t limit) override;
  Result RequestLoadOrRefreshLeaderboardData() override { return ifFull(Result::Unknown); }
  Result RequestRefreshLocalPlayerData() override;
  Result RequestLoadOrRefreshFriendsRecords() override;
  Result RequestLoadOrRefreshRecordsForUsersOfIds(const std::vector<std::string>& usersIds) override;
  Result RequestLoadRecordsAroundUserOfId(const std::string& userId, int32_t recordsLimit) override;
  RecordsByRank GetAllCachedLeaderboardRecords() const override { return cachedLeaderboardRecordsDict; }
  std::optional<LeaderboardRecord_core> GetCachedLocalLeaderboardRecord() const override {
    return cachedLocalPlayerRecord;
  }
  RecordsByUser GetCachedLeaderboardRecordsOfFriends() const override { return cachedFriendsLeaderboardRecordsDict; }
  std::optional<LeaderboardData_core> GetCachedLeaderboardData() const override { return cachedLeaderboardData; }
  bool IsControllerInitializedAndReady() const override { return isInitialized; }
  std::vector<LeagueDefinition_core> GetSeasonLeaguesDefinitions() const override;

  /// Loads the present part of the leaderboard again.
  Task<> ReloadRecordsBasedOnCurrentLeaderboardPointer();

  /// For developers: logs the cursor and ten records from this place on. Always returns an empty text.
  std::string RequestGetLeaderboardCursorForScore(int32_t score, int32_t offset);

  // These functions make a leaderboard for tests, and set a score in it. For accounts of developers.
  void RequestCreateLeaderboard(const std::string& leaderboardId);
  void RequestSetScore(const std::string& playerId, const std::string& username, int32_t score);
  engine::Event<void()> OnScoreSetSucceeded;

private:
  Result ifFull(Result result) const {
    return depthLevel == LeaderboardControllerDepthLevel::Full ? result : Result::RequestNotSupportedForThisDepthLevel;
  }
  bool canAsk() const { return isConnected() && sessionProvider.Session() && seasonData; }

  Task<> load();
  Task<> loadSeason();
  void setupSeasonData(const SeasonData& season);
  Task<> loadPointsEconomy();
  Task<> loadSeasonDefinitions();
  Task<> loadLocalPlayerRecord();
  Task<> loadFriendsRecords();
  Task<> loadRecordsOfUsers(std::vector<std::string> usersIds);
  Task<> loadRecordsAroundUser(std::string userId, int32_t limit);

  // Pages: LeaderboardPaging.cpp.
  Task<std::string> getCursorAboveScore(int32_t score, int32_t offset);
  Task<> loadRecordsFromScore(int32_t score, int32_t limit, int32_t offset);
  Task<> loadNextRecords(int32_t limit);
  Task<> loadPreviousRecords(int32_t limit);
  Task<> loadRecordsInRange(std::pair<int32_t, int32_t> range);
  void CacheAndBroadcastRecordsList(const ApiLeaderboardRecordList& list);
  Task<> CreateLeaderboard(CreateLeaderboardData data);
  Task<> SetScore(SetScoreData data);
  Task<> printRecordsAtScore(int32_t score, int32_t offset);

  const ISessionProvider_core& sessionProvider;
  const LeaderboardControllerDepthLevel depthLevel;
  std::optional<SeasonData> seasonData;
  std::optional<SeasonLeaderboardMetadata_core> seasonLeaderboardMetadata;
  std::optional<SeasonPointsEconomy> seasonPointsEconomy;
  std::optional<LeaderboardData_core> cachedLeaderboardData;
  RecordsByRank cachedLeaderboardRecordsDict;
  RecordsByUser cachedFriendsLeaderboardRecordsDict;
  std::optional<LeaderboardRecord_core> cachedLocalPlayerRecord;
  std::optional<CurrentLeaderboardPointer> currentLeaderboardPointer;
  bool isInitialized = false;
};

}  // namespace game::online::systems
