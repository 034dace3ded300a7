#pragma once

#include <functional>

#include "game/online/roomgame/RoomGame.h"
#include "tests/game/rules/maps/RandomPlayer.h"

namespace game {

/// A room's game on a screen, with a person who plays it by chance: it is ahead of the room's copy by what he has done
/// last. At the device of the master he also plays for AI players and for the game itself.
class RoomScreen {
public:
  /// What online play answers.
  struct Room {
    /// The room's copy of the game; null where there is none.
    std::function<std::unique_ptr<GameModel>()> GetCopy;
    std::function<bool(const MoveInfo& move)> Send;
    std::function<bool()> IsMaster;
    std::function<std::vector<Seat>()> Seats;
  };

  RoomScreen(Room room, uint32_t seed);
  ~RoomScreen();

  /// As the scene does: from the room's copy, without whatever had not arrived there.
  void Open();
  void Close();
  /// What others have done.
  void Show(const MoveInfo& move);
  /// Plays something if it is anybody's turn whom this device plays for. Whether it did.
  bool Play();

  bool IsOpen() const { return screen != nullptr; }
  bool HasEnded() const;
  /// Whether it shows what the room holds, once all that he planned is done.
  bool Shows(const ReadableGame& roomGame) const;

  /// How often the game had to be loaded again.
  int Reloads = 0;
  int Moves = 0;

private:
  /// For whom this device may act now; -1 for nobody.
  int32_t playerToMove() const;
  bool answersFor(int32_t player) const;
  /// What he will do until others are to act. None where chance finds no way.
  std::vector<ActionInfo> plan(int32_t player);
  bool send(std::vector<ActionInfo> actions);

  Room room;
  std::unique_ptr<GameModel> screen;
  /// What is left of his plan.
  std::vector<ActionInfo> planned;
  int32_t planner = -1;
  RandomPlayer chance;
  std::mt19937 random;
};

}  // namespace game
