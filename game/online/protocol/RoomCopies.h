#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game::online {

/// A running game, with the id of its room.
struct PlayedGame {
  std::string Room;
  /// When the last move was made, in milliseconds since 1970.
  int64_t LastMove = 0;
};

/// The names of the procedures with which developers copy a room from one server to another. Such a procedure is called
/// by a CallProcedure request. Only accounts that the server's operator has appointed may call them. Each kind of rooms
/// has its own procedures.
struct RoomCopyCalls {
  /// Lists a user's running games. The parameter is his id, the answer a packed list of PlayedGame.
  std::string_view GamesOfUser;
  /// Reads a room. The parameter is its id, the answer the packed room.
  std::string_view Read;
  /// Creates a copy of a room, in which no user is present. The parameter is the answer of Read, the answer the new
  /// room's id.
  std::string_view Create;
  /// Deletes a room. The parameter is its id.
  std::string_view Delete;
};

inline constexpr RoomCopyCalls LiveRoomCopies = {"GetPlayersActiveGamesList", "GetSGDValues", "SetSGDValues",
                                                 "DeleteGameFromGameServer"};

}  // namespace game::online
