#pragma once

#include "game/online/server/storage/Database.h"
#include "kit/online/records/RankingMessages.h"

namespace game::online::systems {

/// The place of a record in a ranking: the higher score comes first, and of equal ones the smaller user id.
struct RankingPlace {
  int64_t Score = 0;
  std::string UserId = {};
};
std::string CursorOf(const RankingPlace& place);
/// The top for whatever is no cursor.
RankingPlace PlaceOf(const std::string& cursor);

// Records for RecordsOf. Their ranks count from that of the first.
Statement FindRecordsFrom(const std::string& board, const RankingPlace& place, int64_t count);
/// At most one, with its own rank.
Statement FindRecordOf(const std::string& board, const std::string& userId);
std::vector<RankingRecord> RecordsOf(const Rows& rows);

/// The place so many records above another one; no row where there are fewer.
Statement FindPlaceAbove(const std::string& board, const RankingPlace& place, int64_t count);
/// How many have more than this score.
Statement CountAbove(const std::string& board, int64_t score);
/// Those in which anybody stands.
Statement FindBoards();

/// What is known of a user before a game; no row for whoever has no account.
Statement FindStanding(const std::string& board, const std::string& userId);
/// Refused where he has played another game since.
Statement WriteStanding(const std::string& board, const RankingRecord& record);

}  // namespace game::online::systems
