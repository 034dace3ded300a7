#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// Served time, for use in SQL statements: a clock in milliseconds that stands still while no server runs or none can
/// write. Time limits of players are measured by it, because players can't move while no server serves them. It began
/// with the date of its first start.
#define SERVED_TIME "(SELECT time FROM served_time)"

/// Moves SERVED_TIME on. Where several servers share a database, only one of them does so.
class ServedTime {
public:
  /// The most that is counted between two calls of Pass, in milliseconds. If a server stood still for longer, its
  /// players couldn't reach it.
  static constexpr int64_t LongestStep = 5'000;

  explicit ServedTime(Office office);

  /// Adds the time since the last call. To be called every few seconds.
  void Pass();
  /// The date by the clock of the server that moves SERVED_TIME on, in milliseconds since 1970. Time limits are shown
  /// by it, because the clocks of servers may differ, and the members of a room may be at several of them.
  int64_t Date() const { return office.Surroundings.Now() + ahead; }

private:
  void compareDates();

  Office office;
  int64_t last;
  /// The date that was found last in the database.
  int64_t lastDate = 0;
  /// When the database answered with this date, by the steady clock.
  int64_t lastAnswer = 0;
  /// How far the shared date is ahead of this server's clock, in milliseconds.
  int64_t ahead = 0;
};

}  // namespace game::online
