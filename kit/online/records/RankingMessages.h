#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace game::online {

struct RankingRecord {
  std::string UserId;
  std::string Username;
  int64_t Score = 0;
  /// The rank, counted from 1. Users with equal scores have different ranks, too.
  int64_t Rank = 0;
  /// How often the score was written, once for each rated game.
  int64_t Updates = 0;
  /// Further data of the record as JSON: see LeaderboardRecordCustomData_core and LifetimeStatsProxy.
  std::string Details;
};

struct RankingPage {
  std::vector<RankingRecord> Records;
  /// The records of the users in GetRanking::UserIds, whatever their rank.
  std::vector<RankingRecord> RecordsOfUsers;
  /// The cursors of the previous and the next page; empty if there is none.
  std::string Previous;
  std::string Next;
};

struct GetRanking {
  static constexpr uint8_t Kind = 39;
  using Answer = RankingPage;
  /// The id of a season, or ServerConsts::LifeBestRankedStatisticsLeaderboardId for all seasons.
  std::string Board;
  /// Users whose records are added to the answer, even if they aren't on the page.
  std::vector<std::string> UserIds;
  int32_t Limit = 0;
  /// The cursor of the page, from an earlier answer; empty for the first page.
  std::string Cursor;
};

/// Asks for a page with this user in its middle.
struct GetRankingAround {
  static constexpr uint8_t Kind = 40;
  using Answer = RankingPage;
  std::string Board;
  std::string UserId;
  int32_t Limit = 0;
};

}  // namespace game::online
