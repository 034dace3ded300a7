#pragma once

#include "game/online/protocol/RoomState.h"
#include "game/online/roomgame/RoomGame.h"

namespace game {

/// Reads a move of a room, without contents that the rules don't check; nullopt if its text is invalid.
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
