#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <thread>

#include "game/online/server/storage/PostgresDatabase.h"

namespace game::online {

/// Receives the announcements of the other servers that share a PostgreSQL database, on a thread of its own. Its
/// connection also holds the advisory lock by which the others see that this server runs.
class Listener {
public:
  struct Handlers {
    std::function<void(std::string announced)> OnHeard;
    /// The connection was lost and is open again. Announcements may have been missed.
    std::function<void()> OnReturned;
  };

  /// `address` is that of the database, and `server` the id of this server. The handlers run on the listener's thread.
  /// Throws DatabaseError.
  Listener(std::string address, int64_t server, Handlers handlers);
  ~Listener();

private:
  void open();
  void listen();
  /// Waits a moment for announcements and passes them on. Returns false if the connection is lost.
  bool hear();
  /// Runs SQL and passes on announcements until the database has answered. Returns false if it fails or doesn't answer
  /// in time.
  bool ask(const std::string& sql);

  const std::string address;
  const int64_t server;
  const Handlers handlers;
  PostgresDatabase::Connection connection;
  std::atomic<bool> isStopping = false;
  std::thread thread;
};

}  // namespace game::online
