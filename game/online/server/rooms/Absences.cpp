#include "game/online/server/rooms/Absences.h"

#include "game/online/server/rooms/ServedTime.h"

namespace game::online {

namespace {

constexpr int64_t LongestAbsence = 2'147'483'647;  // 24.8 days

constexpr const char* Begin = "INSERT INTO absences (account, room, since) SELECT $1, name, " SERVED_TIME
                              " FROM rooms WHERE name = $2 "
                              "ON CONFLICT (account, room) DO UPDATE SET since = excluded.since";
constexpr const char* End = "DELETE FROM absences WHERE account = $1 AND room = $2";
constexpr const char* FindLong =
    "SELECT room, account FROM absences WHERE since < " SERVED_TIME " - $1 ORDER BY since LIMIT 100";

}  // namespace

Statement BeginAbsence(const std::string& userId, const std::string& room) {
  return {Begin, {userId, room}};
}

Statement EndAbsence(const std::string& userId, const std::string& room) {
  return {End, {userId, room}};
}

Statement FindLongAbsences() {
  return {FindLong, {LongestAbsence}};
}

}  // namespace game::online
