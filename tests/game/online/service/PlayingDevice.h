#pragma once

#include <gtest/gtest.h>

#include "game/online/service/MultiplayerHelper.h"
#include "tests/game/online/server/FragileLine.h"
#include "tests/game/online/server/LocalServer.h"
#include "tests/game/online/service/RoomScreen.h"

namespace game {

/// The device of a person who plays at random: his connection, the room's game, and the game on his screen.
class PlayingDevice {
public:
  PlayingDevice(online::LocalServer& server, std::string name, uint32_t seed);

  /// Signs in. Creates the account if `isNew` is true; otherwise it has to exist.
  void SignIn(bool isNew);
  /// Handles all messages that have arrived.
  void Serve();
  /// Makes a move if it is the turn of a player for whom this device plays. Returns whether it has made one.
  bool Play() { return Client.State() == online::ClientState::InRoom && Screen.Play(); }
  /// Cuts the connection, which then comes back by itself.
  void Cut();
  /// Keeps all messages of the connection back until the next call of this function.
  void SetPaused(bool isPaused);

  bool IsPlaying() const { return Screen.IsOpen(); }
  bool HasEnded() const { return Screen.HasEnded(); }
  /// Checks that the game on the screen is in the same state as the room's game.
  void ExpectScreenOfRoom() const;

  const std::string Name;
  /// How far the device's clock is ahead of the server's, in milliseconds.
  int64_t ClockAhead = 0;
  online::Connection Line;
  online::RoomClient Client;
  MultiplayerHelper Helper;
  RoomScreen Screen;
  /// Whether an AI player has taken this person's seat.
  bool HasNoSeat = false;
  /// Called when the device's copy of the room's game has made or refused the move of a step. `doneCount` is the number
  /// of actions in the copy.
  std::function<void(int64_t step, int32_t doneCount)> OnMoveMade;

private:
  std::unique_ptr<GameModel> loadGame();
  void expectChoices() const;

  online::FragileLine* line = nullptr;
  std::vector<engine::Subscription> subscriptions;
};

}  // namespace game
