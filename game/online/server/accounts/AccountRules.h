#pragma once

#include <optional>

#include "game/online/protocol/Messages.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

bool IsPasswordSound(const std::string& password);
/// Longer names and passwords are nobody's: they needn't be looked at.
bool CanSignIn(const SignIn& request);
/// Nothing where an account may be made of it.
std::optional<Error> WhatIsWrong(const SignUp& account);
/// An address names an account by its mail alone.
std::optional<Error> WhatIsWrongWithUsername(const std::string& name);
std::optional<Error> WhatIsWrongWithPassword(const std::string& password);
std::optional<Error> WhatIsWrongWithDisplayName(const std::string& name);

/// Says what FindTaken has found.
Error WhatIsTaken(const Rows& taken);

Error TooManyTries();
/// The operator has just deleted it.
Error AccountIsGone();

}  // namespace game::online
