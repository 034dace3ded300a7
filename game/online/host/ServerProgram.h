#pragma once

#include "game/online/host/Host.h"

namespace game::online {

/// What `main` of a server does. Each program says what it answers besides.
int RunServerProgram(int count, char** words, const std::vector<MakePart>& more = {});

}  // namespace game::online
