#pragma once

#include "game/online/protocol/RoomState.h"
#include "game/online/roomgame/RoomGame.h"

namespace game {

/// Reads the text of a move; nullopt if it is invalid. What the rules wouldn't check is refused or left out, such as
/// the contents of an answer by which a player skips an action.
std::optional<MoveInfo> ReadMove(const online::RoomMove& move);

/// Makes a move in the game. `from` says who has sent it. The result is the same on all devices.
ActionStatus MakeRoomMove(GameModel& game, const online::RoomState& room, const online::RoomMove& from,
                          const MoveInfo& move);
/// Makes all moves of the room that came after a step.
void MakeRoomMovesAfter(int64_t step, GameModel& game, const online::RoomState& room);

/// Loads a room's game: the saved game with its board, and the moves since then. Throws a RoomGameError if it can't be
/// loaded.
std::unique_ptr<GameModel> LoadRoomGame(const online::RoomState& room);

}  // namespace game
