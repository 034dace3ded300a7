#include <fmt/format.h>

#include "kit/online/records/MatchmakerMessages.h"
#include "kit/online/records/RankingMessages.h"
#include "kit/online/systems/connection/GameServerConnection.h"

// The requests for leaderboards and the matchmaker.

namespace game::online::systems {

namespace {

std::vector<ApiLeaderboardRecord> recordsOf(const std::string& board, const std::vector<RankingRecord>& records) {
  std::vector<ApiLeaderboardRecord> list;
  for (const auto& record : records) {
    list.push_back({.LeaderboardId = board,
                    .OwnerId = record.UserId,
                    .Username = record.Username,
                    .Score = std::to_string(record.Score),
                    .Subscore = "0",
                    .Rank = std::to_string(record.Rank),
                    .NumScore = static_cast<int32_t>(record.Updates),
                    .Metadata = record.Details});
  }
  return list;
}

ApiLeaderboardRecordList listOf(const std::string& board, const RankingPage& page) {
  return {recordsOf(board, page.Records), recordsOf(board, page.RecordsOfUsers), page.Next, page.Previous};
}

}  // namespace

Task<ApiLeaderboardRecordList> GameServerConnection::ListLeaderboardRecords(std::string leaderboardId,
                                                                            std::vector<std::string> ownerIds,
                                                                            int32_t limit, std::string cursor) {
  const GetRanking request{leaderboardId, std::move(ownerIds), limit, std::move(cursor)};
  const auto page = co_await ask(request);
  co_return listOf(leaderboardId, page);
}

Task<ApiLeaderboardRecordList> GameServerConnection::ListLeaderboardRecordsAroundOwner(std::string leaderboardId,
                                                                                       std::string ownerId,
                                                                                       int32_t limit) {
  const GetRankingAround request{leaderboardId, std::move(ownerId), limit};
  const auto page = co_await ask(request);
  co_return listOf(leaderboardId, page);
}

Task<std::string> GameServerConnection::AddMatchmaker(MatchmakerTicket ticket) {
  AddTicket request{std::move(ticket.Query), ticket.MinCount, ticket.MaxCount, std::move(ticket.StringProperties)};
  // Writes 2 and not 2.0, because clients read these properties as whole numbers.
  for (const auto& [name, value] : ticket.NumericProperties) request.Properties[name] = fmt::format("{}", value);
  co_return co_await ask(request);
}

Task<> GameServerConnection::RemoveMatchmaker(std::string ticketId) {
  const RemoveTicket request{std::move(ticketId)};
  co_await ask(request);
}

}  // namespace game::online::systems
