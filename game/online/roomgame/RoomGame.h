#pragma once

#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

#include "game/online/roomgame/Seat.h"
#include "game/rules/model/ReadableGame.h"

// A room's game consists of a saved game and the moves since then. Each device has its own copy, on which it makes all
// moves in the room's order. A device that joins later loads the saved game and makes the moves since then. So all
// copies are the same, byte for byte.

namespace game {

class GameModel;

/// Thrown if a room's game can't be played. The message says why.
struct RoomGameError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

struct ReceivedMove {
  /// The sender's id in the game; -1 if he has no seat.
  int32_t Sender = -1;
  /// Whether the sender was the room's master when he sent the move. The master's device also makes the moves of AI
  /// players and of the game itself.
  bool SenderIsMaster = false;
  /// The actions of the move. A move without actions undoes the last action. This is allowed only if an AI player has
  /// since taken the seat of the person who made that action, because the AI player may have no legal way to finish
  /// what the person had begun.
  MoveInfo Move = {};
};

std::string PackGame(const ReadableGame& game);
/// Loads a packed game with its board. Throws a RoomGameError if the game is damaged.
std::unique_ptr<GameModel> UnpackGame(std::string_view packed);
/// Loads a game with its board from its JSON text. Throws a RoomGameError if the text is damaged.
std::unique_ptr<GameModel> ReadGame(std::string_view text);

/// Whether the action `expected` only gives a player goods or coins, without a choice. In a parallel turn, in which
/// several players act at the same time, the player whose turn it is makes such actions for the others.
bool IsParallelActionAutomatic(const ReadableGame& game, Entity expected);
/// Whether the player whose turn it is makes the action for this player that the game expects of him. That is done if
/// the action needs no choice (see IsParallelActionAutomatic).
bool IsTakenForHim(const ReadableGame& game, int32_t playerId);
/// Returns the id of the person for whom the game waits, or -1 if it waits for an AI player. Players whose action is
/// made by another player (see IsTakenForHim) don't count.
int32_t GetCurrentHumanPlayerId(const ReadableGame& game);
/// Returns the ids of all people for whom the game waits, also if it waits for AI players at the same time.
std::vector<int32_t> GetCurrentHumanPlayerIds(const ReadableGame& game);

/// Returns how often the player has decided something since the game had `doneCount` actions. Actions that were made
/// for him, because he had no choice, don't count.
int32_t CountDecisionsSince(const ReadableGame& game, int32_t playerId, int32_t doneCount);

/// Makes a move in the game. If the sender may not make the move, or the rules refuse a part of it, the game stays
/// unchanged. Returns ActionStatus::OK or the reason for the refusal.
ActionStatus MakeReceivedMove(GameModel& game, std::span<const Seat> seats, const ReceivedMove& received);

/// The move that turns a person into an AI player of the highest level.
MoveInfo GetMoveInfoForConvertingPlayerType(int32_t playerId);
bool ConvertsPlayer(const MoveInfo& move);

/// Undoes the last action of a player. If a person has been turned into an AI player since, that isn't undone. Returns
/// false if there is no action to undo.
bool TakeBackLastAction(GameModel& game);

}  // namespace game
