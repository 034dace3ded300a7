#pragma once

#include "game/online/server/storage/Database.h"

namespace game::online {

struct ReportPerson;

/// What somebody has told of another one. Of each pair one report stays, with all causes and the newest words.
Statement AddReport(const std::string& reporter, const ReportPerson& report, int64_t now);

struct Report {
  /// The name is that which others see.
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
/// The oldest first.
Statement FindReports();
/// All that others have told of him.
Statement ForgetReportsOf(const std::string& reported);
std::vector<Report> ReportsOf(const Rows& rows);

}  // namespace game::online
