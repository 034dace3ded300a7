#include "game/online/server/friends/ReportTable.h"

#include "game/online/protocol/FriendMessages.h"

namespace game::online {

namespace {

/// Adds a report, unless it is about its author or the author has made too many.
constexpr const char* InsertReport =
    "INSERT INTO reports (reporter, reported, time, causes, message) SELECT $1, id, $3, $4, $5 FROM accounts "
    "WHERE id = $2 AND id <> $1 AND (SELECT count(*) FROM reports WHERE reporter = $1) < 100 "
    "ON CONFLICT (reporter, reported) DO UPDATE SET "
    "time = excluded.time, causes = reports.causes | excluded.causes, "
    "message = CASE trim(excluded.message) WHEN '' THEN reports.message ELSE excluded.message END";
constexpr const char* FindAll =
    "SELECT time, coalesce(one.display_name, one.username, ''), reporter, "
    "coalesce(other.display_name, other.username, ''), reported, causes, message FROM reports "
    "JOIN accounts AS one ON one.id = reporter JOIN accounts AS other ON other.id = reported ORDER BY time";
constexpr const char* Forget = "DELETE FROM reports WHERE reported = $1";

}  // namespace

Statement AddReport(const std::string& reporter, const ReportPerson& report, int64_t now) {
  return {InsertReport, {reporter, report.UserId, now, int64_t{report.Causes}, report.Message}, true};
}

Statement FindReports() {
  return {FindAll, {}};
}

Statement ForgetReportsOf(const std::string& reported) {
  return {Forget, {reported}};
}

std::vector<Report> ReportsOf(const Rows& rows) {
  std::vector<Report> reports;
  for (const auto& row : rows) {
    reports.push_back({.Time = std::get<int64_t>(row[0]),
                       .Reporter = {std::get<std::string>(row[1]), std::get<std::string>(row[2])},
                       .Reported = {std::get<std::string>(row[3]), std::get<std::string>(row[4])},
                       .Causes = static_cast<int32_t>(std::get<int64_t>(row[5])),
                       .Message = std::get<std::string>(row[6])});
  }
  return reports;
}

}  // namespace game::online
