#pragma once

#include <string>

namespace game {

/// A whole number as people write it in the user's language: 12,345 or 12.345.
std::string GroupDigits(int number);

}  // namespace game
