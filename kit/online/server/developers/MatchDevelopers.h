#pragma once

#include "game/online/server/Office.h"
#include "kit/online/records/MatchCopies.h"

namespace game::online::systems {

/// Lets developers copy the rooms of this layer, and fill rankings of their own.
void AddMatchDevelopers(Office office);

}  // namespace game::online::systems
