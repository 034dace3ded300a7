#pragma once

#include <boost/pfr/core.hpp>
#include <tuple>

#include "game/foundation/Enums.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/online/protocol/MultiplayerConsts_core.h"
#include "game/online/protocol/Value.h"

namespace game {

/// How long a move may take. For limits in days, the value is the number of days.
enum class TimeLimitForMove : int32_t { NoLimit, OneDay, TwoDays, ThreeDays, OneWeek = 7, LiveGame = 1000 };
/// How many milliseconds before the end of a time limit in days a player is warned. This time is long enough for
/// players who sleep or work when the warning comes.
inline constexpr int64_t MoveWarningTime = int64_t{12} * 60 * 60 * 1000;

/// Whether players choose their colours and seats themselves, or get random ones.
enum class CharacterSelectionSettings : int32_t { Invalid, PlayerSelect, Random };

/// The options that the owner of a room chooses when he creates it. They never change, and lists of rooms contain them.
struct RoomOptions {
  TimeLimitForMove TimeLimit = TimeLimitForMove::NoLimit;
  CharacterSelectionSettings CharacterSelection = CharacterSelectionSettings::PlayerSelect;
  game::MapName MapName = game::MapName::Invalid;
  /// The chosen rules, as a number that RulesDataContainer reads and writes.
  int64_t Rules = RulesDataContainer::DefaultHashedValue;

  friend bool operator==(const RoomOptions&, const RoomOptions&) = default;
};

template <typename T>
struct RoomOption {
  std::string_view Key;
  T RoomOptions::*Field;
};

/// The key of each option in the properties of a room. Everything that reads, writes, checks or lists options uses this
/// table.
inline constexpr std::tuple RoomOptionsTable = {
    RoomOption{TolvarineMultiplayerConsts::RoomOptionsTimeLimitForMoveKey, &RoomOptions::TimeLimit},
    RoomOption{TolvarineMultiplayerConsts::RoomOptionsCharacterSelectionSettingsKey, &RoomOptions::CharacterSelection},
    RoomOption{TolvarineMultiplayerConsts::RoomOptionsMapName, &RoomOptions::MapName},
    RoomOption{TolvarineMultiplayerConsts::RoomOptionsHashedSingleGameDataKey, &RoomOptions::Rules},
};
static_assert(std::tuple_size_v<decltype(RoomOptionsTable)> == boost::pfr::tuple_size_v<RoomOptions>,
              "an option of a room has no row in RoomOptionsTable");

/// Reads the options of a room from its properties. Options that are missing there have their default values: rooms of
/// older programs lack newer options.
inline RoomOptions ReadRoomOptions(const online::Dictionary& room) {
  RoomOptions options;
  const auto read = [&](const auto& option) {
    auto& field = options.*option.Field;
    field = online::Read(room, option.Key, field);
  };
  std::apply([&](const auto&... option) { (read(option), ...); }, RoomOptionsTable);
  return options;
}

inline void WriteRoomOptions(const RoomOptions& options, online::Dictionary& room) {
  const auto write = [&](const auto& option) { room[std::string(option.Key)] = options.*option.Field; };
  std::apply([&](const auto&... option) { (write(option), ...); }, RoomOptionsTable);
}

}  // namespace game
