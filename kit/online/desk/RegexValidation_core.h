#pragma once

#include <string>
#include <string_view>

namespace game {

/// Tells addresses from names in the forms of the second layer. It takes other addresses than StringValider.
struct RegexValidation_core {
  static bool ValidateEmailFormat(std::string_view input);

  /// Exactly one of them, unless nothing was typed.
  struct EmailOrNickname {
    std::string Email = {};
    std::string Username = {};

    explicit operator bool() const { return !Email.empty() || !Username.empty(); }
  };
  static EmailOrNickname ValidateForEmailOrNickname(const std::string& input);
};

}  // namespace game
