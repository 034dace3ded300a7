#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>

namespace game {

/// Formats a text as a warning, for rich text.
inline std::string AsWarning(std::string_view text) {
  return fmt::format("<color=#a3281f><b>{}</b></color>", text);
}

/// Formats a value that is better than usual, for rich text. A forum tile can be the reason.
inline std::string AsGain(std::string_view text) {
  return fmt::format("<color=#22622e>{}</color>", text);
}

}  // namespace game
