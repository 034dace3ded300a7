#include "kit/online/systems/tolvarine/GameRecords.h"

#include "game/foundation/EnumNames.h"
#include "kit/online/records/Json.h"

namespace game::online::systems {

CustomData ToCustomData(const SeatData& data) {
  return {ToJson(data)};
}

CustomData ToCustomData(const GameData& data) {
  return {ToJson(data)};
}

SeatData ReadSeatData(const CustomData& data) {
  const auto read = FromJson<SeatData>(data.Json).value_or(SeatData());
  return NameOf(read.color).empty() ? SeatData() : read;
}

GameData ReadGameData(const CustomData& data) {
  const auto read = FromJson<GameData>(data.Json).value_or(GameData());
  return NameOf(read.map).empty() ? GameData() : read;
}

}  // namespace game::online::systems
