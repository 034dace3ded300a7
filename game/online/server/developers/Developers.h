#pragma once

#include "game/online/protocol/RoomCopies.h"
#include "game/online/server/Office.h"

// Developers are accounts that may copy the rooms of other users, to check whether the games in them still load (see
// RoomCopyCalls).

namespace game::online {

/// Statements that give an account the rights of a developer, and take them away.
Statement AppointDeveloper(const std::string& userId);
Statement DismissDeveloper(const std::string& userId);

/// How one kind of rooms is copied: the names of its calls, and the functions that carry them out.
struct CopiedRooms {
  RoomCopyCalls Calls;
  Statement (*FindOf)(const std::string& userId);
  std::vector<PlayedGame> (*Played)(const Rows& rows);
  Statement (*Load)(const std::string& id);
  std::string (*Packed)(const Rows& rows);
  /// Returns the statements that store a copy of a room under the name `id`. Throws BytesError if `packed` isn't a
  /// packed room.
  std::vector<Statement> (*Create)(const std::string& packed, const std::string& id, int64_t now);
  std::vector<Statement> (*Delete)(const std::string& id);
};
extern const CopiedRooms LiveRoomCopying;

void AddRoomCopies(Office office, const CopiedRooms& rooms);

using DeveloperProcedure = std::function<void(const std::string& payload, const Reply<std::string>& reply)>;
/// Adds a procedure that only developers may call.
void AddDeveloperProcedure(Office office, std::string_view name, DeveloperProcedure procedure);

}  // namespace game::online
