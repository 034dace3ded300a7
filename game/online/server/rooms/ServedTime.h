#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// In a statement: how long there has been a server for the players, in milliseconds. While none runs, or none can
/// write, nobody can come back or move: what players have to do in time is measured by this. It began as the date.
#define SERVED_TIME "(SELECT time FROM served_time)"

/// The clock behind SERVED_TIME. Of several servers with one database, one turns it for all.
class ServedTime {
public:
  /// The most that is counted between two calls of Pass, in milliseconds. A server that stood still for longer was
  /// there for nobody.
  static constexpr int64_t LongestStep = 5'000;

  explicit ServedTime(Office office);

  /// Adds the time since the last call. To be called every few seconds.
  void Pass();

private:
  Office office;
  int64_t last;
};

}  // namespace game::online
