#pragma once

#include <string>

#include "game/online/host/Host.h"

// For whoever runs the server, which may run meanwhile. The name may be an e-mail address. They throw
// std::runtime_error, which says in plain words what is wrong.

namespace game::online {

void ResetPassword(const Host::Settings& settings, const std::string& name, const std::string& password);

/// What players have told of each other, as a text of one paragraph each.
std::string ReadReports(const Host::Settings& settings);

/// Whether this account may copy the rooms of others: see RoomCopyCalls.
void SetDeveloper(const Host::Settings& settings, const std::string& name, bool isDeveloper);

}  // namespace game::online
