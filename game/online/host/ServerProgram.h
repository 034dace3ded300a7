#pragma once

#include "game/online/host/Host.h"

namespace game::online {

/// The `main` function of a server program: reads the command line, then runs the server or a command. `more` are the
/// program's additional parts of the server. Returns the exit code.
int RunServerProgram(int count, char** words, const std::vector<MakePart>& more = {});

}  // namespace game::online
