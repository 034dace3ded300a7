#include "game/online/server/friends/ReportTable.h"

#include "game/online/protocol/FriendMessages.h"

namespace game::online {

namespace {

/// Nobody reports himself, or others without end.
constexpr const char* Add =
    "INSERT INTO reports (reporter, reported, time, causes, message) SELECT $1, id, $3, $4, $5 FROM accounts "
    "WHERE id = $2 AND id <> $1 AND (SELECT count(*) FROM reports WHERE reporter = $1) < 100 "
    "ON CONFLICT (reporter, reported) DO UPDATE SET "
    "time = excluded.time, causes = excluded.causes, message = excluded.message";
constexpr const char* FindAll =
    "SELECT time, coalesce(one.username, one.id), coalesce(other.username, other.id), causes, message FROM reports "
    "JOIN accounts AS one ON one.id = reporter JOIN accounts AS other ON other.id = reported ORDER BY time";

}  // namespace

Statement AddReport(const std::string& reporter, const ReportPerson& report, int64_t now) {
  return {Add, {reporter, report.UserId, now, int64_t{report.Causes}, report.Message}, true};
}

Statement FindReports() {
  return {FindAll, {}};
}

std::vector<Report> ReportsOf(const Rows& rows) {
  std::vector<Report> reports;
  for (const auto& row : rows) {
    reports.push_back({.Time = std::get<int64_t>(row[0]),
                       .Reporter = std::get<std::string>(row[1]),
                       .Reported = std::get<std::string>(row[2]),
                       .Causes = static_cast<int32_t>(std::get<int64_t>(row[3])),
                       .Message = std::get<std::string>(row[4])});
  }
  return reports;
}

}  // namespace game::online
