#pragma once

#include <string>

#include "game/online/host/Host.h"

namespace game::online {

/// For whoever runs the server. The name may be an e-mail address. The server may run meanwhile. Throws
/// std::runtime_error, which says in plain words what is wrong.
void ResetPassword(const Host::Settings& settings, const std::string& name, const std::string& password);

}  // namespace game::online
