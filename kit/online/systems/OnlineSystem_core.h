#pragma once

#include "engine/scene/Routines.h"
#include "kit/online/systems/GameServerSocket.h"

namespace game::online::systems {

/// What every system of this layer works with. It outlives them, and drops whatever still waits before they go.
struct GameServer {
  GameServerClient& Client;
  GameServerSocket& Socket;
  /// What takes time: loops, delays, conditions.
  engine::Routines& Routines;
};

enum class OnlineSystemLoopStatus : int32_t { Invalid, Idle, ProceedingNewBroadcast, TurnedOff };

/// A part of the layer. Systems know each other in circles: each gets the others by its initSystem, when all are there.
class OnlineSystem_core {
public:
  explicit OnlineSystem_core(const GameServer& server)
      : client(server.Client), socket(server.Socket), routines(server.Routines) {}
  OnlineSystem_core(const OnlineSystem_core&) = delete;
  OnlineSystem_core& operator=(const OnlineSystem_core&) = delete;
  virtual ~OnlineSystem_core() = default;

protected:
  bool isConnected() const { return socket.IsConnected(); }

  GameServerClient& client;
  GameServerSocket& socket;
  engine::Routines& routines;
};

}  // namespace game::online::systems
