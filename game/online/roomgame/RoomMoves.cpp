#include "game/online/roomgame/RoomMoves.h"

#include <algorithm>

#include "game/online/roomgame/RoomSeats.h"
#include "game/online/roomgame/movetext/MoveText.h"
#include "game/rules/model/GameModel.h"

namespace game {

namespace {

/// Whether the player's answer has at most one component and at most one list. If there were several, the rules would
/// check only the last one.
bool isSingle(const ActionInfo& action) {
  return action.ComponentDataList.size() < 2 && action.BufferElementDataList.size() < 2;
}

/// Clears the contents of an answer by which a player skips an action, because the rules don't check them.
void dropChoice(ActionInfo& action) {
  for (auto& answer : action.ComponentDataList) answer = engine::Record(answer.Type());
  for (auto& elements : action.BufferElementDataList) elements.clear();
}

}  // namespace

std::optional<MoveInfo> ReadMove(const online::RoomMove& move) {
  auto read = StringToMoveInfo(move.Content.As<std::string>());
  if (!read || !std::ranges::all_of(read->Actions, isSingle)) return {};
  for (ActionInfo& action : read->Actions) {
    if (action.Skipped) dropChoice(action);
  }
  return read;
}

ActionStatus MakeRoomMove(GameModel& game, const online::RoomState& room, const online::RoomMove& from,
                          const MoveInfo& move) {
  return MakeReceivedMove(game, SeatsOf(room), {PlayerInGameIdOf(room, from.Author), from.AuthorWasMaster, move});
}

void MakeRoomMovesAfter(int64_t step, GameModel& game, const online::RoomState& room) {
  for (const auto& from : room.Moves) {
    if (from.Step <= step) continue;
    if (const auto move = ReadMove(from)) MakeRoomMove(game, room, from, *move);
  }
}

std::unique_ptr<GameModel> LoadRoomGame(const online::RoomState& room) {
  auto game = UnpackGame(room.SavedGame.View());
  MakeRoomMovesAfter(0, *game, room);
  return game;
}

}  // namespace game
