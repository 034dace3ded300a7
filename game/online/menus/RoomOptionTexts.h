#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game {

enum class CharacterSelectionSettings : int32_t;
enum class TimeLimitForMove : int32_t;

// Texts and icons for the options of a room.
std::string GetTimeLimitDescription(TimeLimitForMove limit);
std::string_view GetTimeLimitIcon(TimeLimitForMove limit);
std::string GetCharacterSelectionSettingsDescription(CharacterSelectionSettings settings);

}  // namespace game
