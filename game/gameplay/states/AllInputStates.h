#pragma once

#include "game/gameplay/controller/InputStates.h"

namespace game {

/// Those of every decision of the game.
InputStates AllInputStates();

}  // namespace game
