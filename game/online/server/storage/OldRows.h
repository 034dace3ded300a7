#pragma once

#include <cstdint>
#include <vector>

#include "game/online/server/storage/Database.h"

namespace game::online {

/// Returns the statements that delete expired rows, such as old sessions and notifications. Rooms aren't among them: a
/// room is deleted with its last seat.
std::vector<Statement> ForgetOldRows(int64_t now);

}  // namespace game::online
