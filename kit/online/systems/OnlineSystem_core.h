#pragma once

#include "engine/scene/Routines.h"
#include "kit/online/systems/GameServerSocket.h"

namespace game::online::systems {

/// What all online systems share. This object must outlive the systems, and waiting requests must end before the
/// systems are destroyed.
struct GameServer {
  GameServerClient& Client;
  GameServerSocket& Socket;
  /// Runs loops and delays of the systems, and what waits for a condition.
  engine::Routines& Routines;
};

enum class OnlineSystemLoopStatus : int32_t { Invalid, Idle, ProceedingNewBroadcast, TurnedOff };

/// The base class of online systems. Because they use each other, each gets the others by a function such as
/// initSystem, after all have been made.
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
