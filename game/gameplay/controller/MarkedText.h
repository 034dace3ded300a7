#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>

namespace game {

/// Stands out of the text around it.
inline std::string AsWarning(std::string_view text) {
  return fmt::format("<color=#a3281f><b>{}</b></color>", text);
}

/// Better than usual, thanks to a forum tile.
inline std::string AsGain(std::string_view text) {
  return fmt::format("<color=#22622e>{}</color>", text);
}

}  // namespace game
