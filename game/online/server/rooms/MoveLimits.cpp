#include "game/online/server/rooms/MoveLimits.h"

#include "game/online/protocol/RoomProperties.h"

namespace game::online {

namespace {

using Keys = TolvarineMultiplayerConsts;

constexpr int64_t Day = int64_t{24} * 60 * 60 * 1000;
constexpr int32_t MostDays = 7;

constexpr const char* SetLimit = "UPDATE rooms SET move_until = $2 WHERE name = $1";
/// While several players move at the same time, one who has moved gives the others no more time.
constexpr const char* KeepLimit = "UPDATE rooms SET move_until = $2 WHERE name = $1 AND move_until = 0";
constexpr const char* FindLate = "SELECT name FROM rooms WHERE move_until > 0 AND move_until < $1 LIMIT 100";

}  // namespace

std::vector<Statement> LimitStatements(const RoomState& room, const RoomStep& step, int64_t now) {
  const auto days = Read<int32_t>(room.Properties, Keys::RoomOptionsTimeLimitForMoveKey);
  if (days < 1 || days > MostDays) return {};
  for (const auto& change : step.Changes) {
    const auto* written = std::get_if<SetProperties>(&change);
    if (!written || !written->Values.contains(Keys::LogSaveKey)) continue;
    if (!IsGameRunning(room)) return {ForgetLimitStatement(room.Name)};
    const bool isKept = Read<bool>(written->Values, Keys::KeepOldTimeLimitForGamePhaseKey);
    return {{isKept ? KeepLimit : SetLimit, {room.Name, now + days * Day}}};
  }
  return {};
}

Statement LateRoomsStatement(int64_t now) {
  return {FindLate, {now}};
}

Statement ForgetLimitStatement(const std::string& room) {
  return {SetLimit, {room, int64_t{0}}};
}

std::vector<int32_t> ExpectedActors(const RoomState& room) {
  std::vector<int32_t> actors;
  for (int32_t i = 0; i < Read<int32_t>(room.Properties, Keys::HumanActorsInOrder); ++i) {
    if (Read<int32_t>(room.Properties, IndexedKey(Keys::HumanActorsInOrder, i), -1) != 0) continue;
    actors.push_back(Read<int32_t>(room.Properties, IndexedKey(Keys::ActorNumberTurnKey, i)));
  }
  return actors;
}

}  // namespace game::online
