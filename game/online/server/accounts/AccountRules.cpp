#include "game/online/server/accounts/AccountRules.h"

#include <algorithm>
#include <cctype>

#include "engine/storage/Printable.h"
#include "game/foundation/StringValider.h"
#include "game/online/server/accounts/Names.h"

namespace game::online {

namespace {

constexpr size_t ShortestPassword = 6;
constexpr size_t LongestPassword = 100;
constexpr size_t LongestName = 128;

/// As NewId makes them. The operator's commands take names and ids.
bool IsLikeId(std::string_view name) {
  constexpr std::string_view Form = "00000000-0000-0000-0000-000000000000";
  return std::ranges::equal(name, Form, [](char letter, char form) {
    return form == '-' ? letter == '-' : std::isxdigit(static_cast<unsigned char>(letter)) != 0;
  });
}

Error Invalid(std::vector<std::string> details = {}) {
  return {static_cast<int32_t>(AccountError::InvalidParameters), "Invalid input parameters.", std::move(details)};
}

}  // namespace

bool IsPasswordSound(const std::string& password) {
  return password.size() >= ShortestPassword && password.size() <= LongestPassword;
}

bool CanSignIn(const SignIn& request) {
  return request.UsernameOrEmail.size() <= LongestName && request.Password.size() <= LongestPassword;
}

std::optional<Error> WhatIsWrong(const SignUp& account) {
  if (auto wrong = WhatIsWrongWithPassword(account.Password)) return wrong;
  if (!account.Username.empty()) {
    if (auto wrong = WhatIsWrongWithUsername(account.Username)) return wrong;
  }
  const auto& email = account.Email;
  if (email.size() > LongestName || !StringValider::IsValidEmailAdress(email) || engine::Printable(email) != email) {
    return Invalid({"Invalid email address format."});
  }
  return account.DisplayName.empty() ? std::nullopt : WhatIsWrongWithDisplayName(account.DisplayName);
}

std::optional<Error> WhatIsWrongWithPassword(const std::string& password) {
  if (IsPasswordSound(password)) return {};
  return Invalid({"Password must be between 6 and 100 characters."});
}

std::optional<Error> WhatIsWrongWithUsername(const std::string& name) {
  if (name.find('@') != std::string::npos) return Invalid({"Username must not contain @."});
  return WhatIsWrongWithDisplayName(name);
}

std::optional<Error> WhatIsWrongWithDisplayName(const std::string& name) {
  if (name.size() <= LongestName && IsName(name) && !IsLikeId(name)) return {};
  return Invalid({"Display Name Not Legal"});
}

Error WhatIsTaken(const Rows& taken) {
  const auto error = [](AccountError code, const char* message) {
    return Error{static_cast<int32_t>(code), message, {}};
  };
  const auto first = TakenOf(taken).value_or(AccountKey::DisplayName);
  if (first == AccountKey::Username) return error(AccountError::UsernameNotAvailable, "Username not available");
  if (first == AccountKey::Email) return error(AccountError::EmailNotAvailable, "Email address not available");
  return error(AccountError::DisplayNameNotAvailable, "Display name not available");
}

Error TooManyTries() {
  return {static_cast<int32_t>(AccountError::TooManyTries),
          "Too many tries. Please try again in a quarter of an hour.",
          {}};
}

Error AccountIsGone() {
  return {static_cast<int32_t>(AccountError::NotSignedIn), "The account is gone", {}};
}

}  // namespace game::online
