#pragma once

#include <optional>

#include "game/online/protocol/Messages.h"
#include "game/online/server/accounts/AccountTable.h"

namespace game::online {

bool IsPasswordSound(const std::string& password);
/// Longer names and passwords are nobody's: they needn't be looked at.
bool CanSignIn(const SignIn& request);
/// Nothing where an account may be made of it.
std::optional<Error> WhatIsWrong(const SignUp& account);
/// An address names an account by its mail alone.
std::optional<Error> WhatIsWrongWithUsername(const std::string& name);
/// The password is a new one. It must not be one that strangers would try first in the owner's account.
std::optional<Error> WhatIsWrongWithPassword(const std::string& password, const Account& owner);
std::optional<Error> WhatIsWrongWithDisplayName(const std::string& name);

/// Another account has this username, display name or address.
Error AlreadyTaken(AccountKey what);

Error TooManyTries();
/// The operator has just deleted it.
Error AccountIsGone();

}  // namespace game::online
