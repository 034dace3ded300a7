#pragma once

#include <fmt/format.h>

#include <random>
#include <string>

#include "engine/connection/ServerAddress.h"
#include "game/foundation/Credentials.h"

namespace game {

/// Where the token stands that signs in again at one server, and the mark by which that server knows this installation.
/// Another server never gets them.
class SessionStore {
public:
  /// A server is known by the mark of its certificate, wherever it stands, or else by its name.
  explicit SessionStore(const engine::ServerAddress& server)
      : server(server.Mark.empty() ? server.Text() : server.Mark) {}
  SessionStore(const SessionStore&) = delete;

  std::string Get() const { return setting.Get(); }
  void Set(const std::string& session) { setting.Set(session); }

  /// Made at its first use.
  std::string Device() {
    if (const auto known = device.Get(); !known.empty()) return known;
    std::random_device chance;
    std::string made;
    for (int i = 0; i < 4; ++i) made += fmt::format("{:08x}", chance());
    device.Set(made);
    return made;
  }

private:
  const std::string server;
  const std::string key = "onlineSession " + server;
  const std::string deviceKey = "onlineDevice " + server;
  EncryptedSetting setting{key};
  EncryptedSetting device{deviceKey};
};

}  // namespace game
