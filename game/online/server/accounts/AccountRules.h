#pragma once

#include <optional>

#include "game/online/protocol/Messages.h"
#include "game/online/server/accounts/AccountTable.h"

namespace game::online {

bool IsPasswordSound(const std::string& password);
/// Whether the name and password are short enough to belong to any account. Otherwise the sign-in can be refused
/// without a look at the database.
bool CanSignIn(const SignIn& request);
/// Returns why no account can be made with these details; nothing if it can.
std::optional<Error> WhatIsWrong(const SignUp& account);
/// Returns why a username isn't allowed; nothing if it is. Usernames must not contain "@", by which e-mail addresses
/// are recognised at the sign-in.
std::optional<Error> WhatIsWrongWithUsername(const std::string& name);
/// Returns why a new password isn't allowed; nothing if it is. It must not be a common one, nor one of the owner's
/// names.
std::optional<Error> WhatIsWrongWithPassword(const std::string& password, const Account& owner);
std::optional<Error> WhatIsWrongWithDisplayName(const std::string& name);

/// The error for a username, display name or e-mail address that another account has.
Error AlreadyTaken(AccountKey what);

Error TooManyTries();
/// The error for a request of an account that was deleted meanwhile.
Error AccountIsGone();

}  // namespace game::online
