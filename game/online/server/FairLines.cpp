#include "game/online/server/FairLines.h"

#include <utility>

#include "engine/connection/Network.h"

namespace game::online {

void FairLines::Add(const std::string& address, Job job) {
  lines[engine::NetworkOf(address)].push_back(std::move(job));
}

FairLines::Job FairLines::Take() {
  auto line = lines.upper_bound(lastServed);
  if (line == lines.end()) line = lines.begin();
  lastServed = line->first;
  auto job = std::move(line->second.front());
  line->second.pop_front();
  if (line->second.empty()) lines.erase(line);
  return job;
}

}  // namespace game::online
