#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>

namespace game {

/// Formats a text as a warning, for rich text.
inline std::string AsWarning(std::string_view text) {
  return fmt::format("<color=#a3281f><b>{}</b></color>", text);
}

/// Marks a value in a rich text as better than usual, for example because of a forum tile.
inline std::string AsGain(std::string_view text) {
  return fmt::format("<color=#22622e>{}</color>", text);
}

}  // namespace game
