#pragma once

#include "game/online/server/Office.h"

namespace game::online::systems {

/// Adds the procedures by which clients of the second layer of online play read notifications and mark them as seen.
/// Both layers have the same notifications.
void AddMatchNotifications(Office office);

}  // namespace game::online::systems
