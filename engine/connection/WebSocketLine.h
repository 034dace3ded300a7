#pragma once

#include <memory>

#include "engine/connection/Line.h"
#include "engine/connection/ServerAddress.h"

namespace engine {

/// Threads that serve the client's ends of connections. Thousands of connections can share them.
class LineThreads {
public:
  /// `from` is the local IP address that connections come from; empty for the usual one. Load tests use several
  /// addresses, to look like several machines.
  explicit LineThreads(int count, std::string from = {});
  /// Ends the threads. Each line shares this object, so the last one has been closed by then.
  ~LineThreads();

private:
  friend class WebSocketLine;
  struct Context;
  std::shared_ptr<Context> context;
};

/// Returns the client's end of a WebSocket over TLS. It returns at once, and connects in the background. Without
/// `threads`, the connection gets a thread of its own.
std::unique_ptr<Line> OpenWebSocket(const ServerAddress& server, std::shared_ptr<LineThreads> threads = nullptr);

}  // namespace engine
