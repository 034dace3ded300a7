#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <thread>

#include "game/online/server/storage/PostgresDatabase.h"

namespace game::online {

/// Receives what other servers on the same PostgreSQL database announce, on a thread of its own. The connection of this
/// object also holds an advisory lock, by which the other servers see that this server runs.
class Listener {
public:
  struct Handlers {
    std::function<void(std::string announced)> OnHeard;
    /// Called when the connection was lost and is open again. Announcements may have been missed.
    std::function<void()> OnReturned;
  };

  /// Begins to listen. `address` is the address of the database, and `server` the id of this server. The handlers run
  /// on the listener's thread. Throws DatabaseError.
  Listener(std::string address, int64_t server, Handlers handlers);
  ~Listener();

private:
  void open();
  void listen();
  /// Waits a moment for announcements and calls OnHeard for each. Returns false if the connection is lost.
  bool hear();
  /// Runs an SQL statement and waits until the database has carried it out. Meanwhile, calls OnHeard for announcements.
  /// Returns false if the statement fails or the database doesn't answer in time.
  bool ask(const std::string& sql);

  const std::string address;
  const int64_t server;
  const Handlers handlers;
  PostgresDatabase::Connection connection;
  std::atomic<bool> isStopping = false;
  std::thread thread;
};

}  // namespace game::online
