#pragma once

#include "game/online/server/Office.h"

namespace game::online::systems {

/// The procedures by which this layer reads the notifications of both.
void AddMatchNotifications(Office office);

}  // namespace game::online::systems
