#pragma once

#include "game/online/server/storage/Database.h"

namespace game::online {

struct ReportPerson;

/// What somebody has told of another one. Of each pair only the newest report stays.
Statement AddReport(const std::string& reporter, const ReportPerson& report, int64_t now);

struct Report {
  int64_t Time = 0;
  std::string Reporter;
  std::string Reported;
  int32_t Causes = 0;
  std::string Message;
};
/// The oldest first, with the names by which people sign in.
Statement FindReports();
std::vector<Report> ReportsOf(const Rows& rows);

}  // namespace game::online
