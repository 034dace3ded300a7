#pragma once

#include "kit/online/server/SecondLayer.h"
#include "tests/game/online/server/LocalServer.h"

namespace game::online {

/// One that is started for the second layer.
struct MatchServer : LocalServer {
  MatchServer() : LocalServer({systems::SecondLayer::Make}) {}
};

}  // namespace game::online
