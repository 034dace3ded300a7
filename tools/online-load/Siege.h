#pragma once

#include <thread>
#include <vector>

#include "engine/connection/ServerAddress.h"

namespace load {

/// Attacks the server for as long as the object exists. Meanwhile a user signs in each second, and the times are
/// measured.
class Siege {
public:
  /// `attack` is the name of an attack, or "all" for all of them together.
  Siege(const std::string& attack, const engine::ServerAddress& server);
  /// Ends the attacks, and prints how long signing in took.
  ~Siege();

private:
  void signIn(const engine::ServerAddress& server, const std::stop_token& stop);

  std::vector<int64_t> times;
  int refused = 0;
  std::vector<std::jthread> threads;
};

}  // namespace load
