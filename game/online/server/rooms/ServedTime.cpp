#include "game/online/server/rooms/ServedTime.h"

#include <algorithm>

namespace game::online {

namespace {

constexpr int64_t Minute = 60'000;
/// A server that stood still was there for nobody.
constexpr int64_t LongestStep = 60 * Minute;

constexpr const char* Begin = "INSERT INTO served_time (id, time) VALUES (0, $1) ON CONFLICT DO NOTHING";
/// Of several servers, one counts for all.
constexpr const char* Add = "UPDATE served_time SET time = time + $2 WHERE $1 = (SELECT min(id) FROM servers)";

}  // namespace

ServedTime::ServedTime(Office office) : office(office), last(office.Surroundings.SteadyNow()) {
  office.Storage.Write({{Begin, {office.Surroundings.Now()}}});
}

void ServedTime::Pass() {
  const auto now = office.Surroundings.SteadyNow();
  unwritten += std::min(now - std::exchange(last, now), LongestStep);
  if (unwritten < Minute) return;
  office.Storage.Write({{Add, {office.Peers.Id(), std::exchange(unwritten, 0)}}});
}

}  // namespace game::online
