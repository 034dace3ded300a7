#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/connection/Certificate.h"

namespace engine {

class PendingAnswer;

/// Serves WebSockets over TLS on threads of its own.
///
/// Closes connections that aren't admitted within half a minute, and those that send long messages without being
/// trusted: a message fills the memory as long as it isn't complete. A client that sends too much, or asks and doesn't
/// read, is read more slowly, and then cut off. If there are more connections than the machine allows, the newest
/// one of the network with most of them is closed.
class WebSocketServer {
public:
  /// Identifies a connection. An id isn't used again while the server runs.
  using ConnectionId = int64_t;

  /// Called on the server's threads. The calls for one connection come in order.
  struct Handlers {
    std::function<void(ConnectionId connection, std::string address)> OnOpened;
    /// Keep `pending` until the message is answered: while too many of them are alive, no further message of this
    /// connection is read.
    std::function<void(ConnectionId connection, std::string message, std::shared_ptr<PendingAnswer> pending)> OnMessage;
    std::function<void(ConnectionId connection)> OnClosed;
    /// The client does something that belongs in the log, as sending too much. Called each time.
    std::function<void(ConnectionId connection, std::string what)> OnTrouble;
  };

  /// Throws std::system_error if the first port isn't free. Port 0 stands for any free one.
  WebSocketServer(const std::vector<uint16_t>& ports, const Certificate& certificate, int threads, Handlers handlers);
  /// Closes all connections, after at most a second in which waiting messages are sent.
  ~WebSocketServer();

  uint16_t Port() const;

  // Any thread may call these functions. They do nothing for a connection that has ended.
  void Send(ConnectionId connection, std::shared_ptr<const std::string> message);
  /// Lets the connection stay, because its user is known. If it is trusted, it may also send long messages.
  void Admit(ConnectionId connection, bool isTrusted);
  /// Closes the connection after sending everything that waits.
  void Close(ConnectionId connection);

private:
  class Listener;
  std::unique_ptr<Listener> listener;
};

}  // namespace engine
