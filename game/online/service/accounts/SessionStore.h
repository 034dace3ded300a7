#pragma once

#include <string>

#include "engine/connection/ServerAddress.h"
#include "game/foundation/Credentials.h"

namespace game {

/// Where the token stands that signs in again at one server. Another server never gets it.
class SessionStore {
public:
  /// A server is known by the mark of its certificate, wherever it stands, or else by its name.
  explicit SessionStore(const engine::ServerAddress& server)
      : key("onlineSession " + (server.Mark.empty() ? server.Text() : server.Mark)) {}
  SessionStore(const SessionStore&) = delete;

  std::string Get() const { return setting.Get(); }
  void Set(const std::string& session) { setting.Set(session); }

private:
  const std::string key;
  EncryptedSetting setting{key};
};

}  // namespace game
