#pragma once

#include <string_view>

namespace game {

/// Validation of what users type.
struct StringValider {
  /// Whether the text consists of letters and digits with single signs of "+-_." between them, "@", and a domain of at
  /// least two labels.
  static bool IsValidEmailAdress(std::string_view email);  // Misspelt: IsValidEmailAddress.
  static bool IsAlphanumeric(std::string_view text);
  /// Whether the text consists of spaces and line breaks alone, or is empty.
  static bool IsBlank(std::string_view text);
};

}  // namespace game
