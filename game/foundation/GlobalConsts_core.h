#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game {

/// Times are milliseconds since 1970.
struct GlobalConsts_core {
  static constexpr float MusicDefaultVolume = 0.7F;
  static constexpr float FxDefaultVolume = 0.95F;

  // What windows and scenes hand each other goes by these names.
  static constexpr std::string_view GameCreationSourceParamKey = "GameCreationSource";
  static constexpr std::string_view NewGameDataKey = "NewGameData";
  static constexpr std::string_view RoomIdParamKey = "RoomId";

  static int64_t NowTimeInMilliseconds();

  /// A duration as "42s", "5m", "3h 5m" or "2d 7h".
  static std::string GetTimeString(int64_t milliseconds);
  /// How long ago something was sent; the given text for less than a minute and for an unknown time of 0.
  static std::string GetTimeLeftString(int64_t sentTime, std::string_view lessThanMinute);

  /// Turkish capital I with a dot has no place in the names of cities and their pictures.
  static void ReplaceLocalCharacters(std::string& text);

  /// "Nulla" for 0, nothing for negative numbers.
  static std::string ConvertToRomanNumeral(int value);
};

}  // namespace game
