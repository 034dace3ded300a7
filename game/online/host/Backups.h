#pragma once

#include "game/online/host/Host.h"

// For whoever runs a server that keeps its data in a file. They throw std::runtime_error, which says in plain words
// what is wrong.

namespace game::online {

/// Copies accounts and games into this file, which may hold an older copy. The server may run meanwhile.
void BackUp(const Host::Settings& settings, const std::filesystem::path& copy);

/// Puts such a copy in the place of what the server had. It must not run.
void Restore(const Host::Settings& settings, const std::filesystem::path& copy);

}  // namespace game::online
