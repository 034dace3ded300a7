#pragma once

#include <string>

#include "engine/events/Event.h"

namespace game::online::systems {

/// Signs the user in again after a lost connection, and brings him back into his room.
class IRenewSessionSystem_core {
public:
  virtual ~IRenewSessionSystem_core() = default;

  /// Starts to sign the user in again, and with `rejoinToRoom` also brings him back into his room. Returns whether the
  /// renewal was started.
  virtual bool RenewSession(bool rejoinToRoom) = 0;
  virtual bool IsTryingToRenewSession() const = 0;

  engine::Event<void()> OnRejoinedToRoom;
  engine::Event<void(const std::string& error)> OnRejoinedToRoomFailed;
  engine::Event<void()> OnConnectionReestablished;
  engine::Event<void(const std::string& error)> OnConnectionReestablishFailed;
  engine::Event<void()> OnDisconnected;
};

}  // namespace game::online::systems
