#pragma once

#include "game/online/server/storage/Database.h"

namespace game::online {

struct ReportPerson;

/// Stores a player's report about another player. A repeated report is joined with the earlier one: it keeps all
/// causes, and the newest text that isn't empty.
Statement AddReport(const std::string& reporter, const ReportPerson& report, int64_t now);

struct Report {
  /// A player's display name and account id.
  struct Person {
    std::string Name;
    std::string UserId;
  };

  int64_t Time = 0;
  Person Reporter;
  Person Reported;
  int32_t Causes = 0;
  std::string Message;
};
/// Finds all reports, for ReportsOf. The oldest come first.
Statement FindReports();
/// Deletes all reports about a player.
Statement ForgetReportsOf(const std::string& reported);
std::vector<Report> ReportsOf(const Rows& rows);

}  // namespace game::online
