#pragma once

#include <gtest/gtest.h>

#include "game/online/service/MultiplayerHelper.h"
#include "tests/game/online/server/FragileLine.h"
#include "tests/game/online/server/LocalServer.h"
#include "tests/game/online/service/RoomScreen.h"

namespace game {

/// A device with a person who plays by chance: his connection, the room's game, and the game on his screen.
class PlayingDevice {
public:
  PlayingDevice(online::LocalServer& server, std::string name, uint32_t seed);

  /// The account must be there on a second visit.
  void SignIn(bool isNew);
  /// Handles what has arrived.
  void Serve();
  /// Plays something if it is anybody's turn whom this device plays for. Whether it did.
  bool Play() { return Client.State() == online::ClientState::InRoom && Screen.Play(); }
  /// The network is gone for a moment.
  void Cut();

  bool IsPlaying() const { return Screen.IsOpen(); }
  bool HasEnded() const { return Screen.HasEnded(); }
  /// Whether the screen shows what the room holds.
  void ExpectScreenOfRoom() const;

  const std::string Name;
  /// By so many milliseconds its clock is wrong.
  int64_t ClockAhead = 0;
  online::Connection Line;
  online::RoomClient Client;
  MultiplayerHelper Helper;
  RoomScreen Screen;
  /// An AI player has his seat.
  bool HasNoSeat = false;
  /// The room's copy has made, or refused, the move of this step, and holds so many actions.
  std::function<void(int64_t step, int32_t doneCount)> OnMoveMade;

private:
  std::unique_ptr<GameModel> loadGame();

  online::FragileLine* line = nullptr;
  std::vector<engine::Subscription> subscriptions;
};

}  // namespace game
