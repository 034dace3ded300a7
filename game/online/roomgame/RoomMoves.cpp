#include "game/online/roomgame/RoomMoves.h"

#include "game/online/roomgame/RoomSeats.h"
#include "game/online/roomgame/movetext/MoveText.h"
#include "game/rules/model/GameModel.h"

namespace game {

std::optional<MoveInfo> ReadMove(const online::RoomMove& move) {
  return StringToMoveInfo(move.Content.As<std::string>());
}

ActionStatus MakeRoomMove(GameModel& game, const online::RoomState& room, const online::RoomMove& from,
                          const MoveInfo& move) {
  return MakeReceivedMove(game, SeatsOf(room), {PlayerInGameIdOf(room, from.Author), from.AuthorWasMaster, move});
}

void MakeRoomMovesAfter(int64_t step, GameModel& game, const online::RoomState& room) {
  for (const auto& from : room.Moves) {
    if (from.Step <= step) continue;
    // Rooms of earlier servers also contain invalid and refused moves. They are skipped.
    if (const auto move = ReadMove(from)) MakeRoomMove(game, room, from, *move);
  }
}

std::unique_ptr<GameModel> LoadRoomGame(const online::RoomState& room) {
  auto game = UnpackGame(room.SavedGame.View());
  MakeRoomMovesAfter(0, *game, room);
  return game;
}

}  // namespace game
