#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// In a statement: how long there has been a server for the players, in milliseconds, as it was written last. While
/// none runs, nobody can come back or move: what players have to do in time is measured by this. It began as the date.
#define SERVED_TIME "(SELECT time FROM served_time)"

class ServedTime {
public:
  explicit ServedTime(Office office);

  /// To be called often.
  void Pass();
  /// What has passed since it was written last.
  int64_t Unwritten() const { return unwritten; }

private:
  Office office;
  int64_t last;
  int64_t unwritten = 0;
};

}  // namespace game::online
