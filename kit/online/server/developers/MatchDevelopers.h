#pragma once

#include "game/online/server/Office.h"
#include "kit/online/records/MatchCopies.h"

namespace game::online::systems {

/// Adds the procedures for developers: they copy matches, and fill leaderboards for tests.
void AddMatchDevelopers(Office office);

}  // namespace game::online::systems
