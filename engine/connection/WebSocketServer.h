#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/connection/Certificate.h"

namespace engine {

class PendingAnswer;

/// Accepts WebSocket connections over TLS, and reads and writes their messages on threads of its own.
///
/// To protect the machine, the server closes some connections: those that Admit isn't called for within half a minute,
/// and those that send long messages without being trusted, because an incomplete message fills the memory. If a client
/// sends too much, or doesn't read the answers to its requests, the server first reads its messages more slowly, and
/// then closes the connection. If there are more connections than the machine allows, it closes the newest one of the
/// network that has most.
class WebSocketServer {
public:
  /// Identifies a connection. An id isn't used again while the server runs.
  using ConnectionId = int64_t;

  /// Called on the server's threads. The calls for one connection come in order.
  struct Handlers {
    std::function<void(ConnectionId connection, std::string address)> OnOpened;
    /// Called with each message. Keep `pending` until the message is answered. While too many of these objects are
    /// alive, no further message of this connection is read.
    std::function<void(ConnectionId connection, std::string message, std::shared_ptr<PendingAnswer> pending)> OnMessage;
    std::function<void(ConnectionId connection)> OnClosed;
    /// Called each time a client does something that should be logged, such as sending too much.
    std::function<void(ConnectionId connection, std::string what)> OnTrouble;
  };

  /// Starts the server on this port; 0 stands for any free port. Throws std::system_error if the port isn't free.
  WebSocketServer(uint16_t port, const Certificate& certificate, int threads, Handlers handlers);
  /// Closes all connections. Messages that wait are still sent, for at most a second.
  ~WebSocketServer();

  uint16_t Port() const;

  // Any thread may call these functions. They do nothing for a connection that has ended.
  void Send(ConnectionId connection, std::shared_ptr<const std::string> message);
  /// Lets the connection stay open, because its user is known. If `isTrusted` is true, the client may also send long
  /// messages.
  void Admit(ConnectionId connection, bool isTrusted);
  /// Closes the connection after sending everything that waits.
  void Close(ConnectionId connection);

private:
  class Listener;
  std::unique_ptr<Listener> listener;
};

}  // namespace engine
