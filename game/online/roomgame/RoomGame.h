#pragma once

#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

#include "game/online/roomgame/Seat.h"
#include "game/rules/model/ReadableGame.h"

// A room's game is a saved game and the moves that came after it. Every device makes each move in the room's order on a
// copy of its own, and whoever comes later loads the saved game and makes the rest. So all hold the same, byte for
// byte.

namespace game {

class GameModel;

/// Why a room's game can't be played.
struct RoomGameError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

struct ReceivedMove {
  /// Who sent it, as a player of the game; -1 without a seat.
  int32_t Sender = -1;
  /// He was the master when he sent it: he also plays for AI players and for the game itself.
  bool SenderIsMaster = false;
  /// Without actions it takes back the last one of a person whose seat an AI player has taken since: he may have no
  /// answer to what led there.
  MoveInfo Move = {};
};

std::string PackGame(const ReadableGame& game);
/// The game on its board. A RoomGameError where it is damaged.
std::unique_ptr<GameModel> UnpackGame(std::string_view packed);
/// The same from its text.
std::unique_ptr<GameModel> ReadGame(std::string_view text);

/// Goods or coins that somebody brings another player, who has nothing to choose. In a parallel turn whoever's turn it
/// is takes them for him.
bool IsParallelActionAutomatic(const ReadableGame& game, Entity expected);
/// Whether that is all that is expected of a player now.
bool IsTakenForHim(const ReadableGame& game, int32_t playerId);
/// For whom the game waits, if he is a person; -1 otherwise. Whoever only waits for another one's device keeps nobody
/// waiting.
int32_t GetCurrentHumanPlayerId(const ReadableGame& game);

/// Makes the whole move, or nothing of it where the sender may not make it or the rules refuse it.
ActionStatus MakeReceivedMove(GameModel& game, std::span<const Seat> seats, const ReceivedMove& received);

/// To an AI player of the highest level.
MoveInfo GetMoveInfoForConvertingPlayerType(int32_t playerId);
bool ConvertsPlayer(const MoveInfo& move);

/// Takes back what was done last, except that who was turned into an AI player stays one. False at the beginning.
bool TakeBackLastAction(GameModel& game);

}  // namespace game
