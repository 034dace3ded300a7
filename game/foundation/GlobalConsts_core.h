#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game {

/// Constants and small helpers for the whole program. Times are in milliseconds since 1970.
struct GlobalConsts_core {
  static constexpr float MusicDefaultVolume = 0.7F;
  static constexpr float FxDefaultVolume = 0.95F;

  // Keys of the parameters that windows and scenes pass to each other.
  static constexpr std::string_view GameCreationSourceParamKey = "GameCreationSource";
  static constexpr std::string_view NewGameDataKey = "NewGameData";
  static constexpr std::string_view RoomIdParamKey = "RoomId";

  static int64_t NowTimeInMilliseconds();

  /// A duration as "42s", "5m", "3h 5m" or "2d 7h".
  static std::string GetTimeString(int64_t milliseconds);
  /// How long ago `sentTime` was, in the form of GetTimeString, despite the function's name. Returns `lessThanMinute`
  /// for less than a minute, and for a time of 0, which stands for an unknown time.
  static std::string GetTimeLeftString(int64_t sentTime, std::string_view lessThanMinute);

  /// Replaces the Turkish capital I with a dot by a plain I, as in the names of cities and their pictures.
  static void ReplaceLocalCharacters(std::string& text);

  /// The Roman numeral; "Nulla" for 0, and an empty text for negative numbers.
  static std::string ConvertToRomanNumeral(int value);
};

}  // namespace game
