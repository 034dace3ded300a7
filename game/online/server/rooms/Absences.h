#pragma once

#include "game/online/server/storage/Database.h"

// Since when the owners of seats are away. Who never comes back gives his seat to others after some weeks, and a room
// without anybody goes.

namespace game::online {

/// He has left, and his seat waits; or he has come back.
Statement BeginAbsence(const std::string& userId, const std::string& room, int64_t now);
Statement EndAbsence(const std::string& userId, const std::string& room);
/// For seats that are older than this rule.
Statement BeginMissingAbsences(int64_t now);

/// Who has been away too long: room and user.
Statement FindLongAbsences(int64_t now);

}  // namespace game::online
