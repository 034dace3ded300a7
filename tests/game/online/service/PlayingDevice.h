#pragma once

#include <gtest/gtest.h>

#include "game/online/service/MultiplayerHelper.h"
#include "tests/game/online/server/LocalServer.h"
#include "tests/game/rules/maps/RandomPlayer.h"

namespace game {

/// A device with a person who plays by chance: his connection, the room's game, and the game on his screen, which is
/// ahead of the room's by what he has done last. As master of the room he also plays for AI players and for the game
/// itself.
class PlayingDevice {
public:
  PlayingDevice(online::LocalServer& server, std::string name, uint32_t seed);

  /// The account must be there on a second visit.
  void SignIn(bool isNew);
  /// Handles what has arrived.
  void Serve();
  /// Plays something if it is anybody's turn whom this device plays for. Whether it did.
  bool Play();
  /// The network is gone for a moment.
  void Cut();

  bool IsPlaying() const { return screen != nullptr; }
  bool HasEnded() const;
  /// Whether the screen shows what the room holds.
  void ExpectScreenOfRoom() const;

  const std::string Name;
  online::Connection Line;
  online::RoomClient Client;
  MultiplayerHelper Helper;
  /// How often the game on the screen had to be loaded again.
  int Reloads = 0;
  int Moves = 0;
  /// An AI player has his seat.
  bool HasNoSeat = false;
  /// The room's copy has made, or refused, the move of this step, and holds so many actions.
  std::function<void(int64_t step, int32_t doneCount)> OnMoveMade;

private:
  /// Breaks when it is told to.
  class FragileLine;

  void openScreen();
  void show(const MoveInfo& move);
  /// For whom this device may act now; -1 for nobody.
  int32_t playerToMove() const;
  bool answersFor(int32_t player) const;
  /// What he will do until others are to act. None where chance finds no way.
  std::vector<ActionInfo> plan(int32_t player);
  bool send(std::vector<ActionInfo> actions);

  std::unique_ptr<GameModel> screen;
  /// What is left of his plan.
  std::vector<ActionInfo> planned;
  int32_t planner = -1;
  RandomPlayer chance;
  std::mt19937 random;
  FragileLine* line = nullptr;
  std::vector<engine::Subscription> subscriptions;
};

}  // namespace game
