#pragma once

#include <random>

#include "game/online/protocol/Messages.h"

namespace game::online {

/// Any request, with values of which many mean something to the server.
Request RandomRequest(std::mt19937& random);

}  // namespace game::online
