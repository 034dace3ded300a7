#pragma once

#include <string>
#include <string_view>

namespace game {

/// The standard alphabet with padding, in one line.
std::string ToBase64(std::string_view bytes);

/// Throws for a text that is not whole Base64.
std::string FromBase64(std::string_view text);

}  // namespace game
