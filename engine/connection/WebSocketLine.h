#pragma once

#include <memory>

#include "engine/connection/Line.h"
#include "engine/connection/ServerAddress.h"

namespace engine {

/// Keeps lines alive, whatever the program does meanwhile. Thousands may share one.
class LineThreads {
public:
  /// Trials that play many machines name which of this one's addresses the lines come from.
  explicit LineThreads(int count, std::string from = {});
  /// After the last line that uses it.
  ~LineThreads();

private:
  friend class WebSocketLine;
  struct Context;
  std::shared_ptr<Context> context;
};

/// Opens a line to a server: a WebSocket over TLS, on a thread of its own where it is given none. It returns at once.
std::unique_ptr<Line> OpenWebSocket(const ServerAddress& server, std::shared_ptr<LineThreads> threads = nullptr);

}  // namespace engine
