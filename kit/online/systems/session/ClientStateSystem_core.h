#pragma once

#include "kit/online/systems/lobby/ILobbySystem_core.h"
#include "kit/online/systems/session/IClientStateSystem_core.h"

namespace game::online::systems {

class ClientStateSystem_core : public OnlineSystem_core, public IClientStateSystem_core {
public:
  using OnlineSystem_core::OnlineSystem_core;

  void initSystem(const ILobbySystem_core& lobby) { lobbySystem = &lobby; }

  ClientState_core GetClientState() const override {
    return lobbySystem->IsInRoom() ? ClientState_core::InRoom : ClientState_core::InLobby;
  }
  bool IsConnected() const override { return isConnected(); }
  bool IsConnectedAndInRoom() const override { return isConnected() && lobbySystem->IsInRoom(); }
  bool IsConnectedAndInLobby() const override { return isConnected() && !lobbySystem->IsInRoom(); }
  bool IsAbleToJoinRoom() const override { return true; }
  void SetBackgroundService(bool /*isBackgroundService*/) override {}

private:
  const ILobbySystem_core* lobbySystem = nullptr;
};

}  // namespace game::online::systems
