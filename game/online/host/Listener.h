#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <thread>

#include "game/online/server/storage/PostgresDatabase.h"

namespace game::online {

/// Hears what the other servers of a database announce, on a thread of its own. While it is connected, it holds the
/// lock by which they see that this server lives.
class Listener {
public:
  struct Handlers {
    std::function<void(std::string announced)> OnHeard;
    /// It was deaf for a while.
    std::function<void()> OnReturned;
  };

  /// Both handlers run on its thread. Throws DatabaseError.
  Listener(std::string address, int64_t server, Handlers handlers);
  ~Listener();

private:
  void open();
  void listen();
  /// For a moment. False where the connection is lost.
  bool hear();
  /// Hears on until the database has answered. False where it doesn't.
  bool ask(const std::string& sql);

  const std::string address;
  const int64_t server;
  const Handlers handlers;
  PostgresDatabase::Connection connection;
  std::atomic<bool> isStopping = false;
  std::thread thread;
};

}  // namespace game::online
