#pragma once

#include "game/online/protocol/AccountMessages.h"
#include "game/online/server/Surroundings.h"

namespace game::online {

// In the language of which this is the English name.

/// Brings him a new password.
Mail RecoveryMail(const Account& account, const std::string& password, const std::string& language);
/// A game waits for him.
Mail TurnMail(const std::string& email, const std::string& language);

}  // namespace game::online
