#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// The served time, for use in SQL statements: a clock in milliseconds that stands still while no server runs or the
/// database can't be written. The time limits of players are measured by this clock, because players can't move while
/// no server works. The clock began with the date of its first start.
#define SERVED_TIME "(SELECT time FROM served_time)"

/// Moves SERVED_TIME on. If several servers share a database, only one of them moves it.
class ServedTime {
public:
  /// The most that one call of Pass adds to the served time, in milliseconds. If more time has passed, the server stood
  /// still, and players couldn't reach it.
  static constexpr int64_t LongestStep = 5'000;

  explicit ServedTime(Office office);

  /// Adds the time since the last call to SERVED_TIME. To be called every few seconds.
  void Pass();
  /// The date in milliseconds since 1970, by the clock of the server that moves SERVED_TIME on. Clients show time
  /// limits by this date, because the clocks of servers may differ, and the members of a room may be at several
  /// servers.
  int64_t Date() const { return office.Surroundings.Now() + ahead; }

private:
  void compareDates();

  Office office;
  int64_t last;
  /// The date that was found last in the database.
  int64_t lastDate = 0;
  /// When the database answered with lastDate, in milliseconds of Surroundings::SteadyNow.
  int64_t lastAnswer = 0;
  /// How far Date is ahead of this server's own clock, in milliseconds.
  int64_t ahead = 0;
};

}  // namespace game::online
