#pragma once

#include <deque>
#include <functional>
#include <map>

#include "game/online/server/Surroundings.h"

namespace game::online {

/// While something of a connection is looked at on another thread, whatever else comes from there waits, and keeps its
/// order. Nobody else notices.
class Pauses {
public:
  void Begin(ConnectionId connection) { lines[connection].IsOver = false; }
  void End(ConnectionId connection) { lines[connection].IsOver = true; }

  bool Has(ConnectionId connection) const { return lines.contains(connection); }
  /// For whoever has a pause.
  void Add(ConnectionId connection, std::function<void()> job) { lines[connection].Jobs.push_back(std::move(job)); }

  /// Goes on with those whose pause is over. Whether there were any.
  bool Serve();

private:
  struct Line {
    bool IsOver = false;
    std::deque<std::function<void()>> Jobs;
  };

  std::map<ConnectionId, Line> lines;
};

}  // namespace game::online
