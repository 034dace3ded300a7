#pragma once

#include <cstdint>
#include <vector>

#include "game/online/server/storage/Database.h"

namespace game::online {

/// Forgets what nobody needs any more. Rooms go with the last seat: see Absences.h.
std::vector<Statement> ForgetOldRows(int64_t now);

}  // namespace game::online
