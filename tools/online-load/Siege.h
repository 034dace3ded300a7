#pragma once

#include <thread>
#include <vector>

#include "engine/connection/ServerAddress.h"

namespace load {

/// While it lives, enemies do their worst to the server, and somebody signs in each second.
class Siege {
public:
  /// By the name of an attack, or all of them together.
  Siege(const std::string& attack, const engine::ServerAddress& server);
  /// Tells how long the newcomers took.
  ~Siege();

private:
  void signIn(const engine::ServerAddress& server, const std::stop_token& stop);

  std::vector<int64_t> times;
  int refused = 0;
  std::vector<std::jthread> threads;
};

}  // namespace load
