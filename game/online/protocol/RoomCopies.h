#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game::online {

/// A game that goes on in some room.
struct PlayedGame {
  std::string Room;
  /// Milliseconds since 1970.
  int64_t LastMove = 0;
};

/// The procedures by which developers take a copy of a room from one server to another. Only accounts that whoever runs
/// the server has named may call them. Each layer of online play has its own.
struct RoomCopyCalls {
  /// A user's id. Answers a packed list of PlayedGame.
  std::string_view GamesOfUser;
  /// A room's id. Answers the room, packed.
  std::string_view Read;
  /// What Read has answered. The copy is a new room, whose id is the answer. Nobody is in it.
  std::string_view Create;
  /// A room's id.
  std::string_view Delete;
};

inline constexpr RoomCopyCalls LiveRoomCopies = {"GetPlayersActiveGamesList", "GetSGDValues", "SetSGDValues",
                                                 "DeleteGameFromGameServer"};

}  // namespace game::online
