#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game {

enum class StringFormatType : int32_t;

/// Converts a text to upper or lower case, by the same rules in all languages. Tags stay unchanged.
std::string ChangeCase(std::string_view text, StringFormatType type);

}  // namespace game
