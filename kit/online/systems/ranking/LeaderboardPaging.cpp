/*
 * Loads pages of a season's leaderboard around a score and remembers which stretch is loaded. A
 * load from a score asks the server for a cursor, lists records from it, and replaces the pointer
 * and the cache. Later loads widen that stretch, downwards with the saved lower cursor or upwards
 * with a new cursor for the same score, so they need a finished load from a score first. Pages
 * meant for the cache are merged by rank and announced through one event.
 */
#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/systems/ranking/LeaderboardController_core.h"

namespace game::online::systems {

namespace {

struct LeaderboardCursorData {
  std::string leaderboardId;
  int32_t targetScore = 0;
  int32_t offset = 0;
};

}  // namespace

// A record replaces the cached one of the same rank; the event gets this page only, not the whole
// cache.
void LeaderboardController_core::CacheAndBroadcastRecordsList(const ApiLeaderboardRecordList& list) {
  RecordsByRank page;
  for (const auto& element : list.Records) {
    const auto record = GetLeaderboardRecordFromIApiElement(element);
    cachedLeaderboardRecordsDict[record.rank] = record;
    page[record.rank] = record;
  }
  // The keys are in rank order, so a page with ranks 11 to 20 gives (11, 20). An empty page gives
  // (0, 0) and still raises the event.
  const auto range = page.empty() ? std::pair(0, 0) : std::pair(page.begin()->first, page.rbegin()->first);
  OnLeaderboardRecordsRefreshed(page, range);
}

// Callers must check canAsk() first, because the season is dereferenced here. An answer that can't
// be read gives an empty cursor; a server error is thrown again with the values of the request
// added.
Task<std::string> LeaderboardController_core::getCursorAboveScore(int32_t score, int32_t offset) {
  const LeaderboardCursorData request{seasonData->seasonId, score, offset};
  const auto payload = ToJson(request);
  std::string failure;
  try {
    const auto answer = co_await socket.Rpc(std::string(ServerMethodsNames::GetRankCursorAboveScore), payload);
    co_return FromJson<std::string>(answer).value_or("");
  } catch (const ServerError& error) {
    failure = error.what();
  }
  throw ServerError(
      fmt::format("Problem occured while trying to get rank cursor from rpc: {}. Payload: "
                  "LeaderboardCursorData: leaderboardId: {}, targetScore: {}, offset: {}. \nException "
                  "message: {}",
                  ServerMethodsNames::GetRankCursorAboveScore, request.leaderboardId, score, offset, failure));
}

ILeaderboardController_core::Result LeaderboardController_core::RequestLoadOrRefreshRecordsFromScore(int32_t score,
                                                                                                     int32_t limit,
                                                                                                     int32_t offset) {
  if (score < 0 || limit < 1) return Result::NullOrInvalidParams;
  // Not awaited: Ok means that the request was accepted, not that records have arrived. A server
  // error only reaches the log.
  loadRecordsFromScore(score, limit, offset);
  return Result::Ok;
}

Task<> LeaderboardController_core::loadRecordsFromScore(int32_t score, int32_t limit, int32_t offset) {
  if (!canAsk() || score < 1) co_return;
  try {
    const auto cursor = co_await getCursorAboveScore(score, offset);
    const auto list = co_await client.ListLeaderboardRecords(seasonData->seasonId, {}, limit, cursor);
    // The page begins `offset` places above the score, so a limit of 20 and an offset of 5 reach 5
    // places up and 15 down.
    currentLeaderboardPointer = {{list.PrevCursor, offset}, {list.NextCursor, limit - offset}, score};
    // Cleared only after both answers, so a failed request keeps the earlier records. Old ranks
    // must go, because loadPreviousRecords() takes the lowest cached rank as the upper edge of the
    // loaded part.
    cachedLeaderboardRecordsDict.clear();
    CacheAndBroadcastRecordsList(list);
  } catch (const ServerError& error) {
    DebugLogger_core::Log(error.what(), DebugLogType::Ranked);
  }
}

ILeaderboardController_core::Result LeaderboardController_core::RequestLoadOrRefreshAdditionalRecords(
    LoadingRecordsCourse loadingCourse, int32_t limit) {
  if (loadingCourse == LoadingRecordsCourse::Invalid || limit < 1) return Result::NullOrInvalidParams;
  // The pointer exists once loadRecordsFromScore() has succeeded, and both loads below dereference
  // it without another test.
  if (!currentLeaderboardPointer) return Result::Failed;
  if (loadingCourse == LoadingRecordsCourse::Next) {
    loadNextRecords(limit);
  } else {
    loadPreviousRecords(limit);
  }
  return Result::Ok;
}

Task<> LeaderboardController_core::loadNextRecords(int32_t limit) {
  const auto from = currentLeaderboardPointer->LowerCursor.Cursor;
  // Without a cursor, there are no further records.
  if (!canAsk() || from.empty()) co_return;
  const auto list = co_await client.ListLeaderboardRecords(seasonData->seasonId, {}, limit, from);
  auto& lower = currentLeaderboardPointer->LowerCursor;
  // Grows by the records received, not by `limit`: 15 and a last page of 4 give 19.
  lower = {list.NextCursor, lower.OffsetFromMainCursor + static_cast<int32_t>(list.Records.size())};
  CacheAndBroadcastRecordsList(list);
}

Task<> LeaderboardController_core::loadPreviousRecords(int32_t limit) {
  if (!canAsk() || cachedLeaderboardRecordsDict.empty()) co_return;
  // There may be fewer than `limit` records above the loaded ones.
  limit = std::min(limit, cachedLeaderboardRecordsDict.begin()->first - 1);
  // With 8 as the lowest cached rank, 7 records are left above, so a limit of 10 becomes 7. At
  // rank 1 nothing is left to load.
  if (limit < 1) co_return;
  // Counted from the score, not from the upper edge: 5 places already loaded and 7 more give 12.
  const auto offset = currentLeaderboardPointer->UpperCursor.OffsetFromMainCursor + limit;
  const auto cursor = co_await getCursorAboveScore(currentLeaderboardPointer->MainCursorScore, offset);
  const auto list = co_await client.ListLeaderboardRecords(seasonData->seasonId, {}, limit, cursor);
  currentLeaderboardPointer->UpperCursor = {list.PrevCursor, offset};
  CacheAndBroadcastRecordsList(list);
}

Task<> LeaderboardController_core::ReloadRecordsBasedOnCurrentLeaderboardPointer() {
  if (!canAsk() || !currentLeaderboardPointer) co_return;
  const auto score = currentLeaderboardPointer->MainCursorScore;
  const auto above = currentLeaderboardPointer->UpperCursor.OffsetFromMainCursor;
  const auto below = currentLeaderboardPointer->LowerCursor.OffsetFromMainCursor;
  if (above + below < 1) co_return;
  try {
    const auto cursor = co_await getCursorAboveScore(score, above);
    // One request covers the whole stretch: 12 above and 25 below give 37 records. The cache isn't
    // cleared here, so ranks missing from the answer keep their old record.
    const auto list = co_await client.ListLeaderboardRecords(seasonData->seasonId, {}, above + below, cursor);
    currentLeaderboardPointer = {{list.PrevCursor, above}, {list.NextCursor, below}, score};
    CacheAndBroadcastRecordsList(list);
  } catch (const ServerError& error) {
    DebugLogger_core::Log(error.what(), DebugLogType::Ranked);
  }
}

ILeaderboardController_core::Result LeaderboardController_core::RequestLoadOrRefreshRecordInRange(
    std::pair<int32_t, int32_t> range) {
  if (range.first < 0 || range.second < range.first) return Result::NullOrInvalidParams;
  loadRecordsInRange(range);
  return Result::Ok;
}

Task<> LeaderboardController_core::loadRecordsInRange(std::pair<int32_t, int32_t> range) {
  if (!canAsk()) co_return;
  const auto list = co_await client.ListLeaderboardRecords(seasonData->seasonId, {}, range.second - range.first, "");
  CacheAndBroadcastRecordsList(list);
}

std::string LeaderboardController_core::RequestGetLeaderboardCursorForScore(int32_t score, int32_t offset) {
  printRecordsAtScore(score, offset);
  return {};
}

Task<> LeaderboardController_core::printRecordsAtScore(int32_t score, int32_t offset) {
  constexpr int32_t Printed = 10;
  if (!canAsk()) co_return;
  try {
    const auto cursor = co_await getCursorAboveScore(score, offset);
    // Logged before the listing, so the cursor is still seen if that request fails. Neither the
    // cache nor the pointer changes here.
    DebugLogger_core::Log(cursor, DebugLogType::Ranked);
    const auto list = co_await client.ListLeaderboardRecords(seasonData->seasonId, {}, Printed, cursor);
    for (const auto& record : list.Records) {
      DebugLogger_core::Log(fmt::format("{}. {} : {}", record.Rank, record.Username, record.Score),
                            DebugLogType::Ranked);
    }
  } catch (const ServerError& error) {
    DebugLogger_core::Log(error.what(), DebugLogType::Ranked);
  }
}

}  // namespace game::online::systems
