#pragma once

#include <optional>

#include "game/online/protocol/Messages.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

bool IsPasswordSound(const std::string& password);
/// Nothing where an account may be made of it.
std::optional<Error> WhatIsWrong(const SignUp& account);
/// An address names an account by its mail alone.
std::optional<Error> WhatIsWrongWithUsername(const std::string& name);
std::optional<Error> WhatIsWrongWithPassword(const std::string& password);
std::optional<Error> WhatIsWrongWithDisplayName(const std::string& name);

/// Others than this user who have one of these already. Empty ones are nobody's.
Statement FindTaken(const std::string& userId, const std::string& username, const std::string& email,
                    const std::string& displayName);
/// Says which of them it is.
Error WhatIsTaken(const Rows& taken);

Error TooManyTries();
/// The operator has just deleted it.
Error AccountIsGone();

}  // namespace game::online
