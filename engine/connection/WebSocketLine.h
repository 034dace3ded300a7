#pragma once

#include <memory>

#include "engine/connection/Line.h"
#include "engine/connection/ServerAddress.h"

namespace engine {

/// Threads that serve the client's ends of connections. Thousands of connections can share one such object.
class LineThreads {
public:
  /// Starts `count` threads. `from` is the local IP address from which connections are opened; empty for the usual one.
  /// Load tests use several addresses, to look like several machines.
  explicit LineThreads(int count, std::string from = {});
  /// Ends the threads. Each line keeps this object alive, so all lines are closed by then.
  ~LineThreads();

private:
  friend class WebSocketLine;
  struct Context;
  std::shared_ptr<Context> context;
};

/// Returns the client's end of a new WebSocket connection over TLS. The function returns at once, and the connection
/// opens in the background. Without `threads`, the connection gets a thread of its own.
std::unique_ptr<Line> OpenWebSocket(const ServerAddress& server, std::shared_ptr<LineThreads> threads = nullptr);

}  // namespace engine
