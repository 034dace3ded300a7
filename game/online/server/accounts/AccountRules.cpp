#include "game/online/server/accounts/AccountRules.h"

#include <algorithm>
#include <cctype>

#include "game/foundation/StringValider.h"
#include "game/online/protocol/PasswordLimits.h"
#include "game/online/server/accounts/Names.h"

namespace game::online {

namespace {

constexpr size_t LongestName = 128;

/// The hundred commonest passwords, in small letters.
constexpr std::string_view CommonPasswords[] = {
    "000000",    "00000000",   "101010",    "102030",      "111111",   "1111111",    "11111111", "112233",
    "121212",    "123123",     "123123123", "123321",      "12341234", "123456",     "1234567",  "12345678",
    "123456789", "1234567890", "123456a",   "1234qwer",    "123654",   "123abc",     "123qwe",   "131313",
    "147258369", "159357",     "159753",    "1q2w3e",      "1q2w3e4r", "1q2w3e4r5t", "1qaz2wsx", "222222",
    "555555",    "654321",     "666666",    "696969",      "777777",   "7777777",    "888888",   "88888888",
    "987654321", "999999",     "a123456",   "aa123456",    "abc123",   "abc12345",   "abcd1234", "abcdef",
    "access",    "admin123",   "asdfgh",    "asdfghjkl",   "ashley",   "azerty",     "bailey",   "baseball",
    "charlie",   "computer",   "daniel",    "dragon",      "flower",   "football",   "freedom",  "george",
    "hello123",  "hunter",     "iloveyou",  "jennifer",    "jessica",  "jordan",     "killer",   "letmein",
    "liverpool", "lovely",     "master",    "matthew",     "michael",  "michelle",   "monkey",   "mustang",
    "passw0rd",  "password",   "password1", "password123", "princess", "qazwsx",     "qwe123",   "qwerty",
    "qwerty123", "qwertyuiop", "secret",    "shadow",      "soccer",   "summer",     "sunshine", "superman",
    "trustno1",  "welcome",    "whatever",  "zxcvbnm"};

bool isEasilyGuessed(const std::string& password, const Account& owner) {
  if (std::ranges::count(CommonPasswords, Lower(password)) > 0) return true;
  const auto& email = owner.Email;
  const std::string names[] = {owner.Username, owner.DisplayName, email, email.substr(0, email.find('@'))};
  return std::ranges::count(names, NameKey(password), NameKey) > 0;
}

/// Whether a name looks like the id of an account. Such names aren't allowed, because the operator's commands take both
/// names and ids.
bool isLikeId(std::string_view name) {
  constexpr std::string_view Form = "00000000-0000-0000-0000-000000000000";
  return std::ranges::equal(name, Form, [](char letter, char form) {
    return form == '-' ? letter == '-' : std::isxdigit(static_cast<unsigned char>(letter)) != 0;
  });
}

Error invalid(std::vector<std::string> details = {}) {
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
  if (!account.Username.empty()) {
    if (auto wrong = WhatIsWrongWithUsername(account.Username)) return wrong;
  }
  const auto& email = account.Email;
  if (email.size() > LongestName || !StringValider::IsValidEmailAdress(email) || MailboxKey(email).ends_with('@')) {
    return invalid({"Invalid email address format."});
  }
  if (!account.DisplayName.empty()) {
    if (auto wrong = WhatIsWrongWithDisplayName(account.DisplayName)) return wrong;
  }
  // The password is checked last, because comparing it with overlong names takes very long.
  return WhatIsWrongWithPassword(account.Password, {{}, account.Username, account.DisplayName, email});
}

std::optional<Error> WhatIsWrongWithPassword(const std::string& password, const Account& owner) {
  if (!IsPasswordSound(password)) return invalid({"Password must be between 6 and 100 characters."});
  if (isEasilyGuessed(password, owner)) return invalid({"This password is easily guessed."});
  return {};
}

std::optional<Error> WhatIsWrongWithUsername(const std::string& name) {
  if (name.find('@') != std::string::npos) return invalid({"Username must not contain @."});
  return WhatIsWrongWithDisplayName(name);
}

std::optional<Error> WhatIsWrongWithDisplayName(const std::string& name) {
  if (name.size() <= LongestName && IsName(name) && !isLikeId(name)) return {};
  return invalid({"Display Name Not Legal"});
}

Error AlreadyTaken(AccountKey what) {
  const auto error = [](AccountError code, const char* message) {
    return Error{static_cast<int32_t>(code), message, {}};
  };
  if (what == AccountKey::Username) return error(AccountError::UsernameNotAvailable, "Username not available");
  if (what == AccountKey::Email) return error(AccountError::EmailNotAvailable, "Email address not available");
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
