#pragma once

#include "game/online/protocol/AccountMessages.h"
#include "game/online/server/Surroundings.h"

namespace game::online {

/// Brings him a new password, in the language of which this is the English name.
Mail RecoveryMail(const Account& account, const std::string& password, const std::string& language);

}  // namespace game::online
