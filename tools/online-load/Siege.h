#pragma once

#include <thread>
#include <vector>

#include "engine/connection/ServerAddress.h"

namespace load {

/// Attacks the servers for as long as the object exists. Meanwhile a user signs in each second, and two friends meet in
/// a new room again and again. The times are measured.
class Siege {
public:
  /// `attack` is the name of an attack, or "all" for all of them together.
  Siege(const std::string& attack, const std::vector<engine::ServerAddress>& servers);
  /// Ends the attacks, and prints how long it took to sign in and to meet.
  ~Siege();

private:
  void signIn(const engine::ServerAddress& server, const std::stop_token& stop);
  /// Opens a room for two, and lets a friend of the host sit down there a little later. If strangers have taken the
  /// place, the host blocks them.
  void meet(const engine::ServerAddress& server, const std::stop_token& stop);

  std::vector<int64_t> times;
  std::vector<int64_t> meetings;
  int refused = 0;
  std::vector<std::jthread> threads;
};

}  // namespace load
