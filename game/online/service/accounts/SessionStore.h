#pragma once

#include <fmt/format.h>

#include <random>
#include <string>

#include "engine/connection/ServerAddress.h"
#include "game/foundation/Credentials.h"

namespace game {

/// Stores the session's token for one server, and the secret by which this server recognises the installation. Each
/// server has its own, so that no server gets those of another.
class SessionStore {
public:
  /// Opens the stored values for this server. The server is identified by the fingerprint of its certificate, so that
  /// its address may change. Without a fingerprint, it is identified by its address.
  explicit SessionStore(const engine::ServerAddress& server)
      : server(server.Mark.empty() ? server.Text() : server.Mark) {}
  SessionStore(const SessionStore&) = delete;

  std::string Get() const { return setting.Get(); }
  void Set(const std::string& session) { setting.Set(session); }

  /// The installation's secret for this server. It is created at the first call.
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
