#pragma once

#include <gtest/gtest.h>

#include "engine/events/Listener.h"
#include "kit/online/systems/OnlineManager_core.h"
#include "tests/game/online/server/FragileLine.h"
#include "tests/game/online/service/RoomScreen.h"
#include "tests/kit/online/server/MatchServer.h"

namespace game::online::systems {

/// A device with all systems of the second layer of online play (see kit/README.md), which makes random moves.
class PlayingUser {
public:
  PlayingUser(LocalServer& server, std::string name, uint32_t seed);

  void SignIn(bool isNew);
  void Enter(const std::string& room);
  /// Takes a seat with this colour.
  void Sit(PlayerColor color);
  bool IsThere() const { return Online.ClientState.IsConnectedAndInRoom() && Online.Server.CurrentMatch(); }
  bool Play() { return IsThere() && Screen.Play(); }
  void Cut();

  const std::string Name;
  OnlineManager_core Online;
  RoomScreen Screen;
  std::vector<std::string> Errors;

private:
  std::unique_ptr<GameModel> loadGame();

  FragileLine* line = nullptr;
  engine::Listener listen;
};

}  // namespace game::online::systems
