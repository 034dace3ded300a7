#pragma once

#include "kit/online/server/SecondLayer.h"
#include "tests/game/online/server/LocalServer.h"

namespace game::online {

/// A LocalServer that also answers the requests of the second layer of online play (see kit/README.md).
struct MatchServer : LocalServer {
  MatchServer() : LocalServer({systems::SecondLayer::Make}) {}
};

}  // namespace game::online
