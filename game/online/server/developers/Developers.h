#pragma once

#include "game/online/protocol/RoomCopies.h"
#include "game/online/server/Office.h"

// Developers may copy rooms of others, to see whether their games still load (see RoomCopyCalls).

namespace game::online {

/// Whom the server's owner calls a developer.
Statement AppointDeveloper(const std::string& userId);
Statement DismissDeveloper(const std::string& userId);

/// A kind of rooms that can be copied.
struct CopiedRooms {
  RoomCopyCalls Calls;
  Statement (*FindOf)(const std::string& userId);
  std::vector<PlayedGame> (*Played)(const Rows& rows);
  Statement (*Load)(const std::string& id);
  std::string (*Packed)(const Rows& rows);
  /// Throws BytesError where it is no room.
  std::vector<Statement> (*Create)(const std::string& packed, const std::string& id, int64_t now);
  std::vector<Statement> (*Delete)(const std::string& id);
};
extern const CopiedRooms LiveRoomCopying;

void AddRoomCopies(Office office, const CopiedRooms& rooms);

using DeveloperProcedure = std::function<void(const std::string& payload, const Reply<std::string>& reply)>;
/// Refused to everybody else.
void AddDeveloperProcedure(Office office, std::string_view name, DeveloperProcedure procedure);

}  // namespace game::online
