/*
 * Gives access to the leaderboards of the current and past seasons, and caches players' statistics
 * over all seasons. InjectDependencies() has to come first: it waits for a session, then loads the
 * past seasons and reports the system as initialized. A controller for each past season is made in
 * that load, while the one for the current season is made on demand. Statistics are requested from
 * the server by one method and read from the cache by another.
 */
#include "kit/online/systems/ranking/LeaderboardSystem_core.h"

#include <fmt/format.h>

#include <algorithm>
#include <regex>

#include "game/foundation/DebugLogger_core.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"

namespace game::online::systems {

void LeaderboardSystem_core::InjectDependencies(const ISessionProvider_core& session) {
  sessionProvider = &session;
  const auto isThere = [this] { return sessionProvider->Session() != nullptr; };
  routines.Start(engine::Later(engine::Until(isThere), [this] { start(); }));
}

void LeaderboardSystem_core::start() {
  // Not awaited, so the system can count as initialized while the list of past seasons is still
  // empty.
  loadPastSeasons();
  isInitialized = true;
  OnSystemInitialized();
}

Task<> LeaderboardSystem_core::loadPastSeasons() {
  static const std::regex PastSeasonKey(R"(((\d\d\d\d)_(\d\d)_(\d\d)_\w)|(LastSeasonData))");
  const std::string collection(ServerConsts::PastSeasonsStorageCollectionParamKey);
  const std::string everybody(ServerConsts::GlobalDataUserID);
  std::vector<StorageObject> objects;
  try {
    objects =
        co_await client.ListUsersStorageObjects(collection, everybody, ServerConsts::ServerStoredPastSeasonsLimit);
  } catch (const ServerError& error) {
    DebugLogger_core::Log(error.what(), DebugLogType::Ranked);
  }
  std::vector<SeasonData> seasons;
  for (const auto& object : objects) {
    // The search accepts a match anywhere in the key, for example "2024_03_01_a"; objects with
    // other keys are skipped.
    if (!std::regex_search(object.Key, PastSeasonKey)) continue;
    const auto season = FromJson<SeasonData>(object.Value);
    // One unreadable season ends the load before any controller is made. Leaving out just that
    // season would shift the `rangeDepth` of the older ones.
    if (!season) co_return;
    seasons.push_back(*season);
  }
  // The newest comes first, because GetLeaderboardController() uses `rangeDepth` as an index: 0 is
  // the latest past season.
  std::ranges::sort(seasons, std::greater(), &SeasonData::startTimestamp);
  for (const auto& season : seasons) {
    // The list is empty only in the first round, so just the newest past season gets the Deep
    // level.
    const auto depth =
        pastSeasons.empty() ? LeaderboardControllerDepthLevel::Deep : LeaderboardControllerDepthLevel::Shallow;
    pastSeasons.push_back(std::make_unique<LeaderboardController_core>(server, *sessionProvider, season, depth));
  }
}

// The system keeps ownership of the returned controller. A `rangeDepth` outside the list gives
// null, and for the current season it is ignored.
ILeaderboardController_core* LeaderboardSystem_core::GetLeaderboardController(ExpectedSeason expectedSeason,
                                                                              int32_t rangeDepth) {
  if (expectedSeason == ExpectedSeason::Previous && rangeDepth >= 0 && rangeDepth < std::ssize(pastSeasons)) {
    return pastSeasons[rangeDepth].get();
  }
  if (expectedSeason != ExpectedSeason::Current) return nullptr;
  if (!currentSeason) {
    currentSeason = std::make_unique<LeaderboardController_core>(server, *sessionProvider, std::nullopt,
                                                                 LeaderboardControllerDepthLevel::Full);
  }
  return currentSeason.get();
}

bool LeaderboardSystem_core::RequestRefreshLifetimeLeaderboardStatsForPlayersOfIds(
    const std::vector<std::string>& playerIds) {
  if (playerIds.empty()) return false;
  loadLifetimeStats(playerIds);
  return true;
}

// The ids are taken by value, because the caller doesn't wait and its vector may be gone when the
// answer arrives.
Task<> LeaderboardSystem_core::loadLifetimeStats(std::vector<std::string> playerIds) {
  if (!isConnected() || !sessionProvider->Session()) co_return;
  const std::string leaderboard(ServerConsts::LifeBestRankedStatisticsLeaderboardId);
  LifetimeStats found;
  try {
    const auto list =
        co_await client.ListLeaderboardRecords(leaderboard, playerIds, static_cast<int32_t>(playerIds.size()), "");
    for (const auto& record : list.OwnerRecords) {
      const auto proxy = FromJson<LifetimeStatsProxy>(record.Metadata);
      if (proxy) found[record.OwnerId] = proxy->lifetimePlayerRankedStatistics;
    }
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(
        fmt::format("Error occured when trying to load certain user's lifetime leaderboard records from leaderboard "
                    "of id: {}. Exception message: {}",
                    leaderboard, error.what()));
    co_return;
  }
  // Runs only after a successful answer, so an error keeps the old statistics. If A and B were
  // requested and only A was found, B loses its old value and is kept as nullopt.
  for (const auto& id : playerIds) cachedPlayersLeaderboardLifetimeStatsDict[id].reset();
  for (const auto& [id, stats] : found) cachedPlayersLeaderboardLifetimeStatsDict[id] = stats;
  OnPlayersLifetimeLeaderboardStatsRefreshed(found);
}

ILeaderboardSystem_core::LifetimeStats LeaderboardSystem_core::GetCachedLifetimeLeaderboardStatsForPlayersOfIds(
    const std::vector<std::string>& playerIds) const {
  LifetimeStats stats;
  for (const auto& id : playerIds) {
    // Unknown players and those stored as nullopt are both left out, so the result can be smaller
    // than `playerIds`.
    const auto known = cachedPlayersLeaderboardLifetimeStatsDict.find(id);
    if (known != cachedPlayersLeaderboardLifetimeStatsDict.end() && known->second) stats[id] = *known->second;
  }
  return stats;
}

}  // namespace game::online::systems
