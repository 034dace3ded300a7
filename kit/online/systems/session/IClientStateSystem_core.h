#pragma once

#include <cstdint>

namespace game::online::systems {

enum class ClientState_core : int32_t { Invalid, InRoom, InLobby };

/// Tells whether the user is connected, and whether he is in a room or in the lobby.
class IClientStateSystem_core {
public:
  virtual ~IClientStateSystem_core() = default;

  virtual ClientState_core GetClientState() const = 0;
  virtual bool IsConnected() const = 0;
  virtual bool IsConnectedAndInRoom() const = 0;
  virtual bool IsConnectedAndInLobby() const = 0;
  virtual bool IsAbleToJoinRoom() const = 0;
  /// Has no effect in this layer, because the connection has a thread of its own.
  virtual void SetBackgroundService(bool isBackgroundService) = 0;
};

}  // namespace game::online::systems
