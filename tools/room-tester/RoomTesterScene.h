#pragma once

#include "tools/room-tester/RoomTester_core.h"

namespace engine {
class Templates;
}

namespace game {

enum class RoomLayer { Live, Matches };

/// Adds the scene that the room tester opens and comes back to, with a tester of that layer behind its buttons.
void AddRoomTesterScene(engine::Templates& templates, const RoomTesterSettings& settings, RoomLayer layer);

}  // namespace game
