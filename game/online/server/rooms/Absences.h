#pragma once

#include "game/online/server/storage/Database.h"

// Statements that note since when the owners of seats are away. After some weeks, a player who hasn't come back loses
// the seat. A room without any seat is deleted.

namespace game::online {

/// BeginAbsence notes that the user has left the room but keeps the seat. EndAbsence notes that the user is back or has
/// given up the seat.
Statement BeginAbsence(const std::string& userId, const std::string& room);
Statement EndAbsence(const std::string& userId, const std::string& room);

/// Finds the players who have been away for so many weeks that they lose their seats. The columns are room and user.
Statement FindLongAbsences();

}  // namespace game::online
