/*
 * Converts seat and room data to JSON and back, with default values in place of unreadable text.
 */
#include "kit/online/systems/tolvarine/GameRecords.h"

#include "game/foundation/EnumNames.h"
#include "kit/online/records/Json.h"

namespace game::online::systems {

CustomData ToCustomData(const SeatData& data) {
  return {ToJson(data)};
}

CustomData ToCustomData(const RoomOptions& options) {
  return {ToJson(options)};
}

SeatData ReadSeatData(const CustomData& data) {
  const auto read = FromJson<SeatData>(data.Json).value_or(SeatData());
  // A colour without a name discards the whole record, slot included, so callers don't meet
  // unknown enum values.
  return NameOf(read.color).empty() ? SeatData() : read;
}

RoomOptions ReadRoomOptions(const CustomData& data) {
  const auto read = FromJson<RoomOptions>(data.Json).value_or(RoomOptions());
  return NameOf(read.MapName).empty() ? RoomOptions() : read;
}

}  // namespace game::online::systems
