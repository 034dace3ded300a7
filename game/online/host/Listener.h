#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <thread>

struct pg_conn;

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

  /// Both handlers run on its thread.
  Listener(const std::string& address, int64_t server, Handlers handlers);
  ~Listener();

private:
  bool open();
  void listen();

  const int64_t server;
  const Handlers handlers;
  pg_conn* connection;
  std::atomic<bool> isStopping = false;
  std::thread thread;
};

}  // namespace game::online
