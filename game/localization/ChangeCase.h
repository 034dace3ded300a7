#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game {

enum class StringFormatType : int32_t;

/// The text in capital or small letters, by the same rules in every language. Its tags stay as they are.
std::string ChangeCase(std::string_view text, StringFormatType type);

}  // namespace game
