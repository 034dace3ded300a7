#pragma once

#include <memory>

#include "engine/connection/Line.h"
#include "engine/connection/ServerAddress.h"

namespace engine {

/// Opens a line to a server: a WebSocket over TLS on a thread of its own, which stays alive whatever the program does
/// meanwhile. It returns at once.
std::unique_ptr<Line> OpenWebSocket(const ServerAddress& server);

}  // namespace engine
