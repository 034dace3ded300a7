#pragma once

#include <string>
#include <string_view>

namespace game {

/// Chinese and Japanese have no spaces between words: every stretch of 14 letters is parted, at a good place where it
/// has one.
std::string BreakAsianLines(std::string_view text);

}  // namespace game
