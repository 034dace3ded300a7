#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/connection/Certificate.h"

namespace engine {

/// Serves WebSockets over TLS on threads of its own.
///
/// Whoever hasn't been admitted can send only short messages, and is cut off after half a minute. Whoever sends too
/// much is read more slowly; whoever reads nothing is cut off. Nobody else notices.
class WebSocketServer {
public:
  /// Names one connection for as long as the server lives.
  using ConnectionId = int64_t;

  /// Called on the server's threads; those of one connection in their order.
  struct Handlers {
    std::function<void(ConnectionId connection, std::string address)> OnOpened;
    std::function<void(ConnectionId connection, std::string message)> OnMessage;
    std::function<void(ConnectionId connection)> OnClosed;
  };

  /// Throws std::system_error where the port can't be had. Port 0 takes any that is free.
  WebSocketServer(uint16_t port, const Certificate& certificate, int threads, Handlers handlers);
  /// Closes all connections. What was sent before still has a second to arrive.
  ~WebSocketServer();

  uint16_t Port() const;

  // Any thread may call these. Connections that are gone take everything.
  void Send(ConnectionId connection, std::shared_ptr<const std::string> message);
  void Admit(ConnectionId connection);
  /// What was sent before still arrives.
  void Close(ConnectionId connection);

private:
  class Listener;
  std::unique_ptr<Listener> listener;
};

}  // namespace engine
