#include "game/online/server/rooms/ServedTime.h"

#include <algorithm>
#include <utility>

namespace game::online {

namespace {

constexpr const char* Begin = "INSERT INTO served_time (id, time) VALUES (0, $1) ON CONFLICT DO NOTHING";
constexpr const char* Add = "UPDATE served_time SET time = time + $2 WHERE $1 = (SELECT min(id) FROM servers)";

}  // namespace

ServedTime::ServedTime(Office office) : office(office), last(office.Surroundings.SteadyNow()) {
  office.Storage.Write({{Begin, {office.Surroundings.Now()}}});
}

void ServedTime::Pass() {
  const auto now = office.Surroundings.SteadyNow();
  const auto passed = std::min(now - std::exchange(last, now), LongestStep);
  // With a handler, a write that fails isn't repeated. So time in which nothing could be written doesn't count.
  office.Storage.Write({{Add, {office.Peers.Id(), passed}}}, [](WriteResult) {});
}

}  // namespace game::online
