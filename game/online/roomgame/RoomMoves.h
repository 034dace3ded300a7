#pragma once

#include "game/online/protocol/RoomState.h"
#include "game/online/roomgame/RoomGame.h"

namespace game {

/// What it says; none where it is no move.
std::optional<MoveInfo> ReadMove(const online::RoomMove& move);

/// All devices come to the same answer, whenever they make it.
ActionStatus MakeRoomMove(GameModel& game, const online::RoomState& room, const online::RoomMove& from,
                          const MoveInfo& move);
/// Those that came after this step.
void MakeRoomMovesAfter(int64_t step, GameModel& game, const online::RoomState& room);

/// The game that a room holds: its saved game, its board, and the moves that no saved game contains yet. A
/// RoomGameError where it can't be played.
std::unique_ptr<GameModel> LoadRoomGame(const online::RoomState& room);

}  // namespace game
