#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace game::online {

struct RankingRecord {
  std::string UserId;
  std::string Username;
  int64_t Score = 0;
  /// From 1; no two are the same.
  int64_t Rank = 0;
  /// How often his score was written.
  int64_t Updates = 0;
  /// JSON: what the ranking keeps of him besides.
  std::string Details;
};

struct RankingPage {
  std::vector<RankingRecord> Records;
  /// Of those who were named, wherever they stand.
  std::vector<RankingRecord> Owners;
  /// Where the pages before and behind begin; empty at the ends.
  std::string Previous;
  std::string Next;
};

struct GetRanking {
  static constexpr uint8_t Kind = 39;
  using Answer = RankingPage;
  /// A season, or that of all seasons.
  std::string Board;
  std::vector<std::string> Owners;
  int32_t Limit = 0;
  /// Where the page begins; empty for the top.
  std::string Cursor;
};

/// He stands in the middle of the page.
struct GetRankingAround {
  static constexpr uint8_t Kind = 40;
  using Answer = RankingPage;
  std::string Board;
  std::string UserId;
  int32_t Limit = 0;
};

}  // namespace game::online
