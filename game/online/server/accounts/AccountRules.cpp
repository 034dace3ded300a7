#include "game/online/server/accounts/AccountRules.h"

#include "game/foundation/StringValider.h"
#include "game/online/server/accounts/Names.h"

namespace game::online {

namespace {

constexpr size_t ShortestPassword = 6;
constexpr size_t LongestPassword = 100;
constexpr size_t LongestName = 128;

/// The numbers are those of AccountKey.
constexpr const char* Taken =
    "SELECT kind FROM names WHERE account <> $1 AND (kind = 1 AND name = $2 OR kind = 3 AND name = $4) "
    "UNION ALL SELECT 2 FROM accounts WHERE id <> $1 AND email = $3 ORDER BY 1";

Error Invalid(std::vector<std::string> details = {}) {
  return {static_cast<int32_t>(AccountError::InvalidParameters), "Invalid input parameters.", std::move(details)};
}

}  // namespace

bool IsPasswordSound(const std::string& password) {
  return password.size() >= ShortestPassword && password.size() <= LongestPassword;
}

std::optional<Error> WhatIsWrong(const SignUp& account) {
  if (auto wrong = WhatIsWrongWithPassword(account.Password)) return wrong;
  if (!account.Username.empty()) {
    if (auto wrong = WhatIsWrongWithUsername(account.Username)) return wrong;
  }
  if (account.Email.size() > LongestName || !StringValider::IsValidEmailAdress(account.Email)) {
    return Invalid({"Invalid email address format."});
  }
  return WhatIsWrongWithDisplayName(account.DisplayName);
}

std::optional<Error> WhatIsWrongWithPassword(const std::string& password) {
  if (IsPasswordSound(password)) return {};
  return Invalid({"Password must be between 6 and 100 characters."});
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
  return {Taken, {userId, NameKey(username), email, NameKey(displayName)}};
}

Error WhatIsTaken(const Rows& taken) {
  const auto error = [](AccountError code, const char* message) {
    return Error{static_cast<int32_t>(code), message, {}};
  };
  const auto first = taken.empty() ? AccountKey::DisplayName : static_cast<AccountKey>(std::get<int64_t>(taken[0][0]));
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
