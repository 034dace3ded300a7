#pragma once

#include "game/online/host/Host.h"

// The operator's commands to copy and restore the data of a server that keeps them in a file. They throw
// std::runtime_error with a message for the operator.

namespace game::online {

/// Copies accounts and games into the file `copy`, and replaces an older copy there. The server may run meanwhile.
void BackUp(const Host::Settings& settings, const std::filesystem::path& copy);

/// Replaces the server's data by those of a copy. Throws if the server runs.
void Restore(const Host::Settings& settings, const std::filesystem::path& copy);

}  // namespace game::online
