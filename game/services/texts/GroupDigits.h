#pragma once

#include <string>

namespace game {

/// Writes a number with the thousands separators of the user's language: 12,345 or 12.345.
std::string GroupDigits(int number);

}  // namespace game
