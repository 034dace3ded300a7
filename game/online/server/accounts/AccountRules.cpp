#include "game/online/server/accounts/AccountRules.h"

#include <algorithm>

#include "game/foundation/StringValider.h"

namespace game::online {

namespace {

constexpr size_t ShortestPassword = 6;
constexpr size_t LongestPassword = 100;
constexpr size_t LongestName = 128;

constexpr const char* Taken =
    "SELECT CASE WHEN username = $2 THEN 1 ELSE 0 END, CASE WHEN email = $3 THEN 1 ELSE 0 END FROM accounts "
    "WHERE id <> $1 AND (username = $2 OR email = $3 OR display_name = $4)";

Error Invalid(std::vector<std::string> details = {}) {
  return {static_cast<int32_t>(AccountError::InvalidParameters), "Invalid input parameters.", std::move(details)};
}

}  // namespace

bool IsPasswordSound(const std::string& password) {
  return password.size() >= ShortestPassword && password.size() <= LongestPassword;
}

std::optional<Error> WhatIsWrong(const SignUp& account) {
  if (!IsPasswordSound(account.Password)) {
    return Invalid({"Password must be between 6 and 100 characters."});
  }
  if (!account.Username.empty()) {
    if (auto wrong = WhatIsWrongWithUsername(account.Username)) return wrong;
  }
  if (account.Email.size() > LongestName || !StringValider::IsValidEmailAdress(account.Email)) {
    return Invalid({"Invalid email address format."});
  }
  return WhatIsWrongWithDisplayName(account.DisplayName);
}

std::optional<Error> WhatIsWrongWithUsername(const std::string& name) {
  if (name.empty()) return Invalid();
  if (name.find('@') != std::string::npos) return Invalid({"Username must not contain @."});
  return WhatIsWrongWithDisplayName(name);
}

std::optional<Error> WhatIsWrongWithDisplayName(const std::string& name) {
  return name.size() > LongestName ? std::optional(Invalid({"Display Name Not Legal"})) : std::nullopt;
}

Statement FindTaken(const std::string& userId, const std::string& username, const std::string& email,
                    const std::string& displayName) {
  return {Taken, {userId, username, email, displayName}};
}

Error WhatIsTaken(const Rows& taken) {
  const auto is = [&taken](size_t column) {
    return std::ranges::any_of(taken, [column](const Row& row) { return row[column] == Cell(int64_t{1}); });
  };
  const auto error = [](AccountError code, const char* message) {
    return Error{static_cast<int32_t>(code), message, {}};
  };
  if (is(0)) return error(AccountError::UsernameNotAvailable, "Username not available");
  if (is(1)) return error(AccountError::EmailNotAvailable, "Email address not available");
  return error(AccountError::DisplayNameNotAvailable, "Display name not available");
}

Error Unavailable() {
  return {1, "The server can't do that at the moment.", {}};
}

Error TooManyTries() {
  return {static_cast<int32_t>(AccountError::TooManyTries),
          "Too many tries. Please try again in a quarter of an hour.",
          {}};
}

}  // namespace game::online
