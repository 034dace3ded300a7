#pragma once

#include "game/online/server/storage/Database.h"

// Since when the owners of seats are away. Who never comes back gives his seat to others after some weeks, and a room
// without anybody goes.

namespace game::online {

/// He has left, and his seat waits; or he has come back.
Statement BeginAbsence(const std::string& userId, const std::string& room);
Statement EndAbsence(const std::string& userId, const std::string& room);

/// Who has been away too long: room and user.
Statement FindLongAbsences();

}  // namespace game::online
