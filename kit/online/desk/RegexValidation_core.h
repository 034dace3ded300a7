#pragma once

#include <string>
#include <string_view>

namespace game {

/// Distinguishes e-mail addresses from user names in the forms of the second layer of online play. The accepted
/// addresses differ from those of StringValider.
struct RegexValidation_core {
  static bool ValidateEmailFormat(std::string_view input);

  /// The input of a form. Exactly one of the texts is filled in; none if the input was empty.
  struct EmailOrNickname {
    std::string Email = {};
    std::string Username = {};

    explicit operator bool() const { return !Email.empty() || !Username.empty(); }
  };
  static EmailOrNickname ValidateForEmailOrNickname(const std::string& input);
};

}  // namespace game
