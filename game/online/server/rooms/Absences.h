#pragma once

#include "game/online/server/rooms/ServedTime.h"

// Since when the owners of seats are away. Who never comes back gives his seat to others after some weeks, and a room
// without anybody goes.

namespace game::online {

/// He has left, and his seat waits; or he has come back.
Statement BeginAbsence(const std::string& userId, const std::string& room, const ServedTime& time);
Statement EndAbsence(const std::string& userId, const std::string& room);

/// Who has been away too long: room and user.
Statement FindLongAbsences(const ServedTime& time);

}  // namespace game::online
