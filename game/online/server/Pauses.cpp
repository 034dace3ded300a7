#include "game/online/server/Pauses.h"

#include <vector>

#include "engine/storage/Alone.h"

namespace game::online {

bool Pauses::Serve() {
  std::vector<ConnectionId> over;
  for (const auto& [connection, line] : lines) {
    if (line.IsOver) over.push_back(connection);
  }
  for (const auto connection : over) {
    auto jobs = std::move(lines.extract(connection).mapped().Jobs);
    while (!jobs.empty() && !Has(connection)) {
      const auto job = std::move(jobs.front());
      jobs.pop_front();
      engine::DoAlone("a request", job);
    }
    // One of them has begun the next pause.
    if (Has(connection)) lines[connection].Jobs = std::move(jobs);
  }
  return !over.empty();
}

}  // namespace game::online
