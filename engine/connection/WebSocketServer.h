#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/connection/Certificate.h"

namespace engine {

/// Serves WebSockets over TLS on threads of its own.
///
/// Closes connections that aren't admitted within half a minute, and those that send long messages without being
/// trusted: a message fills the memory as long as it isn't complete. A client that sends too much, or asks and doesn't
/// read, is read more slowly, and then cut off. Where the machine allows no more connections, the network with most of
/// them makes room for newcomers.
class WebSocketServer {
public:
  /// Names one connection for as long as the server lives.
  using ConnectionId = int64_t;

  /// Called on the server's threads; those of one connection in their order.
  struct Handlers {
    std::function<void(ConnectionId connection, std::string address)> OnOpened;
    /// While too much that one connection has asked is under way, it isn't read. Whoever answers holds `asked` until
    /// then.
    std::function<void(ConnectionId connection, std::string message, std::shared_ptr<void> asked)> OnMessage;
    std::function<void(ConnectionId connection)> OnClosed;
    /// What the operator may want to know, again and again.
    std::function<void(ConnectionId connection, std::string what)> OnTrouble;
  };

  /// Throws std::system_error where the first port can't be had. Port 0 takes any that is free.
  WebSocketServer(const std::vector<uint16_t>& ports, const Certificate& certificate, int threads, Handlers handlers);
  /// Closes all connections. What was sent before still has a second to arrive.
  ~WebSocketServer();

  uint16_t Port() const;

  // Any thread may call these. Connections that are gone take everything.
  void Send(ConnectionId connection, std::shared_ptr<const std::string> message);
  void Admit(ConnectionId connection, bool isTrusted);
  /// What was sent before still arrives.
  void Close(ConnectionId connection);

private:
  class Listener;
  std::unique_ptr<Listener> listener;
};

}  // namespace engine
