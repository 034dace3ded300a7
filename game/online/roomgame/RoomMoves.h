#pragma once

#include "game/online/protocol/RoomState.h"
#include "game/online/roomgame/RoomGame.h"

namespace game {

/// Reads a move from its text. Returns nullopt if the text is invalid or contains data that the rules wouldn't check.
/// If a player skips an action, the data of his answer are cleared, because the rules don't check them either.
std::optional<MoveInfo> ReadMove(const online::RoomMove& move);

/// Makes the move `move` in the game. `from` is the same move as it is stored in the room, and says who has sent it.
/// The result is the same on all devices.
ActionStatus MakeRoomMove(GameModel& game, const online::RoomState& room, const online::RoomMove& from,
                          const MoveInfo& move);
/// Makes all moves of the room that came after the step with the number `step`.
void MakeRoomMovesAfter(int64_t step, GameModel& game, const online::RoomState& room);

/// Loads a room's game: the saved game with its board, and the moves since then. Throws a RoomGameError if the game
/// can't be loaded.
std::unique_ptr<GameModel> LoadRoomGame(const online::RoomState& room);

}  // namespace game
