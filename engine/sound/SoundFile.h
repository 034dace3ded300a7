#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The file of a sound or a piece of music. Without one the log gets a line.
std::optional<std::string> ReadSound(std::string_view name);

}  // namespace engine
