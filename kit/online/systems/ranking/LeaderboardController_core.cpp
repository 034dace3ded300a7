/*
 * Loads one season's leaderboard from the server, caches parts of it and reports results through
 * events. Once there is a connection and a session, load() fetches everything in sequence, the
 * season first because the later requests need its id. The Request methods check their arguments,
 * start a coroutine and return at once, so their result says only whether the request was started.
 * Server errors are caught inside each coroutine and end in a log entry or a failure event, so
 * they don't reach the caller.
 */
#include "kit/online/systems/ranking/LeaderboardController_core.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"

namespace game::online::systems {

namespace {

constexpr int32_t friendsLimit = 50;

struct SeasonRequest {
  std::string seasonId;
};

}  // namespace

LeaderboardController_core::LeaderboardController_core(const GameServer& server, const ISessionProvider_core& session,
                                                       std::optional<SeasonData> season,
                                                       LeaderboardControllerDepthLevel depthLevel)
    : OnlineSystem_core(server), sessionProvider(session), depthLevel(depthLevel), seasonData(std::move(season)) {
  const auto isThere = [this] { return isConnected() && sessionProvider.Session(); };
  routines.Start(engine::Later(engine::Until(isThere), [this] { load(); }));
}

Task<> LeaderboardController_core::load() {
  // A season given to the constructor is used as it is; without one, the current season is read
  // from the server's storage.
  if (seasonData) {
    setupSeasonData(*seasonData);
  } else {
    co_await loadSeason();
  }
  co_await loadPointsEconomy();
  co_await loadSeasonDefinitions();
  co_await loadLocalPlayerRecord();
  co_await loadFriendsRecords();
  // Set even if some of the steps failed, since each of them handles its own ServerError. Being
  // initialized means that every step has been tried, not that all data is there.
  isInitialized = true;
  OnControllerInitialized();
}

void LeaderboardController_core::setupSeasonData(const SeasonData& season) {
  // load() passes `*seasonData` itself, so this can be a self-assignment.
  seasonData = season;
  cachedLeaderboardData = GetLeaderboardData(season, SeasonTimeNow());
  OnLeaderboardDataRefreshed(*cachedLeaderboardData);
}

Task<> LeaderboardController_core::loadSeason() {
  const std::vector<StorageObjectId> ids = {{std::string(ServerConsts::CurrentSeasonStorageCollectionParamKey),
                                             std::string(ServerConsts::CurrentSeasonDataCollectionKeyParamKey)}};
  DebugLogger_core::Log("TRYING TO GET CURRENT SEASON STORAGE OBJECT", DebugLogType::Ranked);
  try {
    const auto objects = co_await client.ReadStorageObjects(ids);
    const auto season = objects.empty() ? std::nullopt : FromJson<SeasonData>(objects[0].Value);
    // A missing object and one that can't be read end alike: the error is logged below and
    // seasonData stays unset.
    if (!season) throw ServerError("There is no season");
    setupSeasonData(*season);
  } catch (const ServerError& error) {
    DebugLogger_core::Log(error.what(), DebugLogType::Ranked);
  }
}

Task<> LeaderboardController_core::loadPointsEconomy() {
  // The economy is fetched only at full depth, and not again once it is there.
  if (depthLevel != LeaderboardControllerDepthLevel::Full || seasonPointsEconomy) co_return;
  const std::vector<StorageObjectId> ids = {{std::string(ServerConsts::CurrentSeasonStorageCollectionParamKey),
                                             std::string(ServerConsts::PointsEconomyCollectionKeyParamKey)}};
  try {
    const auto objects = co_await client.ReadStorageObjects(ids);
    if (objects.empty()) throw ServerError("There is none");
    seasonPointsEconomy = FromJson<SeasonPointsEconomy>(objects[0].Value);
  } catch (const ServerError& error) {
    DebugLogger_core::Log(
        fmt::format("Error occured when trying to read PointsEconomyDefinition from server. Error message {}",
                    error.what()),
        DebugLogType::Ranked);
  }
}

Task<> LeaderboardController_core::loadSeasonDefinitions() {
  // The next line dereferences seasonData without a check of its own, so this guard must fail
  // while there is no season. The other loaders rely on it in the same way.
  if (!canAsk()) co_return;
  const SeasonRequest request{seasonData->seasonId};
  const auto payload = ToJson(request);
  try {
    const auto answer = co_await socket.Rpc(std::string(ServerMethodsNames::GetSeasonDefinitionsMethodName), payload);
    seasonLeaderboardMetadata = FromJson<SeasonLeaderboardMetadata_core>(answer);
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(error.what());
  }
}

std::optional<PointsEconomyDefinition> LeaderboardController_core::GetSeasonBasicEconomyInfo() const {
  return seasonPointsEconomy ? std::optional(seasonPointsEconomy->currentSeasonPointsEconomyDefinition) : std::nullopt;
}

std::vector<LeagueDefinition_core> LeaderboardController_core::GetSeasonLeaguesDefinitions() const {
  std::vector<LeagueDefinition_core> leagues;
  if (!seasonLeaderboardMetadata) return leagues;
  // Keeps the iteration order of leagueDefinitions, on which the promised order from lowest to
  // highest rests.
  for (const auto& [bit, league] : seasonLeaderboardMetadata->leagueDefinitions) leagues.push_back(league);
  return leagues;
}

ILeaderboardController_core::Result LeaderboardController_core::RequestRefreshLocalPlayerData() {
  if (depthLevel != LeaderboardControllerDepthLevel::Full) return Result::RequestNotSupportedForThisDepthLevel;
  if (!sessionProvider.Session()) return Result::Failed;
  // The task isn't awaited; the outcome arrives through the events for the local player's record.
  loadLocalPlayerRecord();
  return Result::Ok;
}

Task<> LeaderboardController_core::loadLocalPlayerRecord() {
  if (!canAsk()) co_return;
  const auto user = sessionProvider.Session()->UserId;
  const std::vector<std::string> own = {user};
  std::string failure;
  ApiLeaderboardRecordList list;
  try {
    list = co_await client.ListLeaderboardRecords(seasonData->seasonId, own, 1, "");
  } catch (const ServerError& error) {
    failure = error.what();
  }
  // Events are raised after the try block, so an error thrown by a listener isn't taken for a
  // failed request.
  if (!failure.empty()) {
    OnLeaderboardLocalPlayerRecordRefreshFailed(failure);
    co_return;
  }
  // Nobody has played in this season yet.
  if (list.Records.empty()) co_return;
  // The cached record may belong to the user who was signed in before.
  cachedLocalPlayerRecord.reset();
  if (!list.OwnerRecords.empty()) {
    cachedLocalPlayerRecord = GetLeaderboardRecordFromIApiElement(list.OwnerRecords[0]);
  }
  // Listeners get a copy, which stays the same even if the cache changes while they run.
  const auto record = cachedLocalPlayerRecord;
  OnLeaderboardLocalPlayerRecordRefreshed(record);
}

ILeaderboardController_core::Result LeaderboardController_core::RequestLoadOrRefreshFriendsRecords() {
  // Only requests from outside are limited to full depth; load() fetches the friends' records at
  // any depth.
  if (depthLevel == LeaderboardControllerDepthLevel::Full) loadFriendsRecords();
  return ifFull(Result::Unknown);
}

Task<> LeaderboardController_core::loadFriendsRecords() {
  std::vector<std::string> ids;
  try {
    const auto friends = co_await client.ListFriends(std::nullopt, friendsLimit);
    for (const auto& relation : friends) {
      // A user who was invited but hasn't answered yet counts as a friend here; a relation in any
      // other state is left out.
      const bool isFriend =
          relation.State == FriendState::MutualFriends || relation.State == FriendState::FriendInvitationSent;
      if (isFriend) ids.push_back(relation.User.Id);
    }
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(fmt::format("Friends cannot be loaded for the ranking: {}", error.what()));
  }
  // If the list of friends failed to load, `ids` is empty and the method ends here without an
  // event.
  if (ids.empty() || !canAsk()) co_return;
  try {
    const auto list = co_await client.ListLeaderboardRecords(seasonData->seasonId, ids, 1, "");
    for (const auto& record : list.OwnerRecords) {
      // Results are merged into the cache, so a friend who is missing from this answer keeps the
      // record loaded earlier.
      cachedFriendsLeaderboardRecordsDict[record.OwnerId] = GetLeaderboardRecordFromIApiElement(record);
    }
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(
        fmt::format("Error occured when trying to load friend's leaderboard records from leaderboard of id: {}. "
                    "Exception message: {}",
                    GetControlledLeaderboardId(), error.what()));
    co_return;
  }
  const auto records = cachedFriendsLeaderboardRecordsDict;
  if (!records.empty()) OnLeaderboardFriendsRecordsRefreshed(records);
}

ILeaderboardController_core::Result LeaderboardController_core::RequestLoadOrRefreshRecordsForUsersOfIds(
    const std::vector<std::string>& usersIds) {
  if (usersIds.empty()) return Result::NullOrInvalidParams;
  loadRecordsOfUsers(usersIds);
  return Result::Ok;
}

// Takes the ids by value, because the coroutine can outlast the vector of the caller, who doesn't
// wait for it.
Task<> LeaderboardController_core::loadRecordsOfUsers(std::vector<std::string> usersIds) {
  if (!canAsk()) co_return;
  std::map<std::string, std::optional<LeaderboardRecord_core>> records;
  // Creates an empty entry for each id, so users without a record are reported too. For the ids
  // "u1" and "u2" with a record only for "u2", listeners get nullopt for "u1" and the record for
  // "u2". An id that is given twice yields one entry.
  for (const auto& id : usersIds) records[id];
  std::string failure;
  try {
    // The limit equals the number of ids, so 3 users ask for up to 3 records.
    const auto list = co_await client.ListLeaderboardRecords(seasonData->seasonId, usersIds,
                                                             static_cast<int32_t>(usersIds.size()), "");
    for (const auto& record : list.OwnerRecords) records[record.OwnerId] = GetLeaderboardRecordFromIApiElement(record);
  } catch (const ServerError& error) {
    failure = error.what();
  }
  if (failure.empty()) {
    OnLeaderboardRecordsOfUserIdsRefreshed(records);
    co_return;
  }
  DebugLogger_core::LogError(
      fmt::format("Error occured when trying to load certain user's leaderboard records from leaderboard of id: {}. "
                  "Exception message: {}",
                  GetControlledLeaderboardId(), failure));
  OnLeaderboardRecordsOfUserIdsRefreshFailed(failure);
}

ILeaderboardController_core::Result LeaderboardController_core::RequestLoadRecordsAroundUserOfId(
    const std::string& userId, int32_t recordsLimit) {
  if (userId.empty() || recordsLimit < 1) return Result::NullOrInvalidParams;
  loadRecordsAroundUser(userId, recordsLimit);
  return Result::Ok;
}

Task<> LeaderboardController_core::loadRecordsAroundUser(std::string userId, int32_t limit) {
  if (!canAsk()) co_return;
  RecordsByRank records;
  std::string failure;
  try {
    const auto list = co_await client.ListLeaderboardRecordsAroundOwner(seasonData->seasonId, userId, limit);
    for (const auto& element : list.Records) {
      const auto record = GetLeaderboardRecordFromIApiElement(element);
      // The rank as key sorts the records from the first place downwards, whatever their order in
      // the answer.
      records[record.rank] = record;
    }
  } catch (const ServerError& error) {
    failure = error.what();
  }
  // An empty answer without an error raises neither event, so a listener can't count on a reply to
  // each request.
  if (!records.empty()) OnLeaderboardRecordsAroundUserReceived(userId, records);
  if (failure.empty()) co_return;
  DebugLogger_core::LogError(fmt::format(
      "Error occured when trying to load records around user of id: {}, from leaderboard of id: {}. Exception "
      "message: {}",
      userId, GetControlledLeaderboardId(), failure));
  OnLeaderboardRecordsAroundUserFailed(failure);
}

void LeaderboardController_core::RequestCreateLeaderboard(const std::string& leaderboardId) {
  // An empty id is ignored without a log entry.
  if (!leaderboardId.empty()) CreateLeaderboard({leaderboardId});
}

Task<> LeaderboardController_core::CreateLeaderboard(CreateLeaderboardData data) {
  const auto payload = ToJson(data);
  try {
    const auto answer = co_await socket.Rpc(std::string(ServerMethodsNames::CreateTestLeaderboard), payload);
    // The answer is only logged; nothing in this controller's caches changes.
    DebugLogger_core::Log("CreateLeaderboard response: " + answer, DebugLogType::Ranked);
  } catch (const ServerError& error) {
    DebugLogger_core::Log(error.what(), DebugLogType::Ranked);
  }
}

void LeaderboardController_core::RequestSetScore(const std::string& playerId, const std::string& username,
                                                 int32_t score) {
  // Scores below 1 and empty player ids are dropped silently. The score goes to the fixed test
  // leaderboard, not to the season of this controller.
  if (score > 0 && !playerId.empty()) {
    SetScore({std::string(ServerConsts::TestLeaderboardId), score, playerId, username});
  }
}

Task<> LeaderboardController_core::SetScore(SetScoreData data) {
  const auto payload = ToJson(data);
  // Only leaves a note in the log; the call below is tried all the same.
  if (!isConnected()) DebugLogger_core::Log("Socket not connected!", DebugLogType::Ranked);
  try {
    co_await socket.Rpc(std::string(ServerMethodsNames::SubmitTestScore), payload);
  } catch (const ServerError& error) {
    DebugLogger_core::Log(error.what(), DebugLogType::Ranked);
    // Leaves before the event, so OnScoreSetSucceeded is raised only after the call has returned
    // without a ServerError.
    co_return;
  }
  OnScoreSetSucceeded();
}

}  // namespace game::online::systems
