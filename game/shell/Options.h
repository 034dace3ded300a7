#pragma once

#include <filesystem>
#include <glm/vec2.hpp>
#include <optional>
#include <string>

namespace game {

/// What the program is told when it is started.
struct Options {
  /// For developers: writes a picture of a window there, without a screen, and ends.
  std::optional<std::filesystem::path> Picture;
  /// The size of that picture.
  std::optional<glm::ivec2> Size;
  /// The window that is open at the start, for example "Settings".
  std::string Window;
};

/// Throws std::invalid_argument, with a message for the user, where it does not know an option.
Options ReadOptions(int count, const char* const* arguments);

}  // namespace game
