#pragma once

#include <functional>

#include "game/online/roomgame/RoomGame.h"
#include "tests/game/rules/maps/RandomPlayer.h"

namespace game {

/// How far a player has come in a game: the number of turns that he has ended, and his actions since then.
std::pair<int32_t, int32_t> ProgressOf(const ReadableGame& game, int32_t player);
/// Whether several people of the game choose at the same time.
bool DoSeveralChoose(const ReadableGame& game);

/// A room's game on the screen of a person who plays at random. It is ahead of the room's copy by his last moves. If he
/// is the master, he also plays for AI players and for the game itself.
class RoomScreen {
public:
  /// The functions of online play that the screen needs.
  struct Room {
    /// Returns a copy of the room's game; null if there is none.
    std::function<std::unique_ptr<GameModel>()> GetCopy;
    std::function<bool(const MoveInfo& move)> Send;
    std::function<bool()> IsMaster;
    std::function<std::vector<Seat>()> Seats;
  };

  RoomScreen(Room room, uint32_t seed);
  ~RoomScreen();

  /// Shows a copy of the room's game, as the real scene does.
  void Open();
  void Close();
  /// Makes a move of another player in the shown game.
  void Show(const MoveInfo& move);
  /// Makes a move if it is the turn of a player for whom this device plays. Returns whether it has made one.
  bool Play();

  bool IsOpen() const { return screen != nullptr; }
  bool HasEnded() const;
  /// Whether the screen shows the same state as the room's game. Always true while the person has planned actions that
  /// he hasn't made yet.
  bool Shows(const ReadableGame& roomGame) const;

  /// How often the game had to be loaded again because a move of another player couldn't be shown.
  int Reloads = 0;
  int Moves = 0;
  /// How far the person has come by the moves that he has sent.
  std::pair<int32_t, int32_t> Confirmed;

private:
  /// The player for whom this device may act now; -1 if there is none.
  int32_t playerToMove() const;
  bool answersFor(int32_t player) const;
  /// Finds random actions for a player, until others have to act. Empty if none are found.
  std::vector<ActionInfo> plan(int32_t player);
  bool send(std::vector<ActionInfo> actions);

  Room room;
  std::unique_ptr<GameModel> screen;
  /// The remaining actions of the plan.
  std::vector<ActionInfo> planned;
  int32_t planner = -1;
  RandomPlayer chance;
  std::mt19937 random;
};

}  // namespace game
