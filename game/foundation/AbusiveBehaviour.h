#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <string>

#include "game/foundation/EnumNames.h"

namespace game {

/// The kinds of misconduct that a report about a player can name. The values are bit flags.
enum class AbusiveBehaviour : int32_t {
  Invalid,
  Other = 1,
  Harrasment = 2,  // Misspelt: Harassment. Reports contain the name.
  HateSpeech = 4,
  OffensiveLanguage = 8,
  OffensiveOrInappropriateName = 16,
};

/// The names of all set flags, each followed by " | ".
inline std::string NamesOfBits(AbusiveBehaviour behaviour) {
  std::string names;
  for (int32_t bit = 1; bit <= static_cast<int32_t>(AbusiveBehaviour::OffensiveOrInappropriateName); bit *= 2) {
    if (static_cast<int32_t>(behaviour) & bit)
      names += fmt::format("{} | ", NameOf(static_cast<AbusiveBehaviour>(bit)));
  }
  return names;
}

}  // namespace game
