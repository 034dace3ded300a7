#pragma once

#include "game/online/server/storage/Database.h"
#include "kit/online/records/RankingMessages.h"

namespace game::online::systems {

/// A position in a leaderboard, which is sorted by falling score and then by rising user id.
struct RankingPlace {
  int64_t Score = 0;
  std::string UserId = {};
};
std::string CursorOf(const RankingPlace& place);
/// The place that CursorOf has written as a text. An invalid cursor gives the top.
RankingPlace PlaceOf(const std::string& cursor);

// Reads up to `count` records from a place on. RecordsOf reads the rows.
Statement FindRecordsFrom(const std::string& board, const RankingPlace& place, int64_t count);
/// Reads the record of one user; no row if there is none. RecordsOf reads the row.
Statement FindRecordOf(const std::string& board, const std::string& userId);
std::vector<RankingRecord> RecordsOf(const Rows& rows);

/// Reads score and user id of the record that is `count` places above `place`; no row if there are fewer.
Statement FindPlaceAbove(const std::string& board, const RankingPlace& place, int64_t count);
/// Reads the number of records with a higher score.
Statement CountAbove(const std::string& board, int64_t score);
/// Reads the ids of all leaderboards that have records.
Statement FindBoards();

/// Reads the record of a user for his next rating, with zeros if he is new in the leaderboard. There is no row if he
/// has no account.
Statement FindStanding(const std::string& board, const std::string& userId);
/// Writes a record. The write is refused if the stored record has changed since it was read: its Updates must be lower
/// by one.
Statement WriteStanding(const std::string& board, const RankingRecord& record);

}  // namespace game::online::systems
