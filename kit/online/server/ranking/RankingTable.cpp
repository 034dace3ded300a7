#include "kit/online/server/ranking/RankingTable.h"

#include <charconv>
#include <limits>

namespace game::online::systems {

namespace {

#define ABOVE "(score > $2 OR (score = $2 AND account < $3))"

constexpr const char* RecordsFrom =
    "SELECT account, coalesce(username, ''), score, updates, details, "
    "(SELECT count(*) FROM rankings WHERE board = $1 AND " ABOVE
    ") FROM rankings JOIN accounts ON id = account "
    "WHERE board = $1 AND score <= $2 AND (score < $2 OR account >= $3) ORDER BY score DESC, account LIMIT $4";
constexpr const char* RecordOf =
    "SELECT account, coalesce(username, ''), score, updates, details, (SELECT count(*) FROM rankings AS others "
    "WHERE others.board = $1 AND (others.score > own.score OR (others.score = own.score AND others.account < $2))) "
    "FROM rankings AS own JOIN accounts ON id = account WHERE board = $1 AND account = $2";
constexpr const char* PlaceAbove =
    "SELECT score, account FROM rankings WHERE board = $1 AND " ABOVE " ORDER BY score, account DESC LIMIT 1 OFFSET $4";
constexpr const char* Above = "SELECT count(*) FROM rankings WHERE board = $1 AND score > $2";
constexpr const char* Boards = "SELECT DISTINCT board FROM rankings ORDER BY board DESC";

constexpr const char* ReadStanding =
    "SELECT id, coalesce(username, ''), coalesce(score, 0), coalesce(updates, 0), coalesce(details, ''), "
    "(SELECT count(*) FROM rankings AS others WHERE others.board = $1 AND others.score > own.score) "
    "FROM accounts LEFT JOIN rankings AS own ON account = id AND board = $1 WHERE id = $2";
constexpr const char* Write =
    "INSERT INTO rankings (board, account, score, updates, details) VALUES ($1, $2, $3, $4, $5) "
    "ON CONFLICT (board, account) DO UPDATE SET score = excluded.score, updates = excluded.updates, "
    "details = excluded.details WHERE rankings.updates = excluded.updates - 1";

}  // namespace

std::string CursorOf(const RankingPlace& place) {
  return std::to_string(place.Score) + ":" + place.UserId;
}

RankingPlace PlaceOf(const std::string& cursor) {
  RankingPlace place{std::numeric_limits<int64_t>::max()};
  const auto* const end = cursor.data() + cursor.size();
  const auto read = std::from_chars(cursor.data(), end, place.Score);
  if (read.ptr != end && *read.ptr == ':') place.UserId.assign(read.ptr + 1, end);
  return place;
}

Statement FindRecordsFrom(const std::string& board, const RankingPlace& place, int64_t count) {
  return {RecordsFrom, {board, place.Score, place.UserId, count}};
}

Statement FindRecordOf(const std::string& board, const std::string& userId) {
  return {RecordOf, {board, userId}};
}

std::vector<RankingRecord> RecordsOf(const Rows& rows) {
  std::vector<RankingRecord> records;
  for (const auto& row : rows) {
    const auto number = [&row](size_t column) { return std::get<int64_t>(row[column]); };
    const auto text = [&row](size_t column) { return std::get<std::string>(row[column]); };
    const auto rank = number(5) + std::ssize(records) + 1;
    records.push_back({text(0), text(1), number(2), rank, number(3), text(4)});
  }
  return records;
}

Statement FindPlaceAbove(const std::string& board, const RankingPlace& place, int64_t count) {
  return {PlaceAbove, {board, place.Score, place.UserId, count - 1}};
}

Statement CountAbove(const std::string& board, int64_t score) {
  return {Above, {board, score}};
}

Statement FindBoards() {
  return {Boards, {}};
}

Statement FindStanding(const std::string& board, const std::string& userId) {
  return {ReadStanding, {board, userId}};
}

Statement WriteStanding(const std::string& board, const RankingRecord& record) {
  return {Write, {board, record.UserId, record.Score, record.Updates, record.Details}, true};
}

}  // namespace game::online::systems
