#include "game/online/server/rooms/ServedTime.h"

#include <algorithm>
#include <utility>

namespace game::online {

namespace {

constexpr const char* BeginServedTime = "INSERT INTO served_time (id, time) VALUES (0, $1) ON CONFLICT DO NOTHING";
constexpr const char* Add =
    "UPDATE served_time SET time = time + $2, date = $3 WHERE $1 = (SELECT min(id) FROM servers)";
constexpr const char* FindDate = "SELECT date FROM served_time";

}  // namespace

ServedTime::ServedTime(Office office) : office(office), last(office.Surroundings.SteadyNow()) {
  office.Storage.Write({{BeginServedTime, {office.Surroundings.Now()}}});
}

void ServedTime::Pass() {
  const auto now = office.Surroundings.SteadyNow();
  const auto passed = std::min(now - std::exchange(last, now), LongestStep);
  // The empty handler keeps Storage from repeating the write after a failure. So time in which nothing could be written
  // doesn't count.
  office.Storage.Write({{Add, {office.Peers.Id(), passed, office.Surroundings.Now()}}}, [](WriteResult) {});
  if (office.Storage.IsShared()) compareDates();
}

void ServedTime::compareDates() {
  office.Storage.Read({FindDate, {}}, [this](const Rows& rows) {
    const auto date = std::get<int64_t>(rows.at(0)[0]);
    const auto before = std::exchange(lastDate, date);
    const auto now = office.Surroundings.SteadyNow();
    const bool isRecent = now - std::exchange(lastAnswer, now) < LongestStep;
    // The date is used only if it has moved on since the last read. Otherwise it is old, because no server moves
    // SERVED_TIME on. The first date after an outage of the database isn't used either, because it can be old, too.
    if (isRecent && before != 0 && before != date) ahead = date - office.Surroundings.Now();
  });
}

}  // namespace game::online
