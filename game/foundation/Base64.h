#pragma once

#include <string>
#include <string_view>

namespace game {

/// Encodes with the standard alphabet and padding, in one line.
std::string ToBase64(std::string_view bytes);

/// Decodes. Throws for a text that isn't complete Base64.
std::string FromBase64(std::string_view text);

}  // namespace game
