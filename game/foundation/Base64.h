#pragma once

#include <string>
#include <string_view>

namespace game {

/// Encodes bytes as Base64, with the standard alphabet and padding, in one line.
std::string ToBase64(std::string_view bytes);

/// Decodes a Base64 text. Throws if the text isn't complete Base64.
std::string FromBase64(std::string_view text);

}  // namespace game
