#pragma once

#include "tools/room-tester/RoomTester_core.h"

namespace engine {
class Templates;
}

namespace game {

enum class RoomLayer { Live, Matches };

/// Adds the scene with the window of the room tester. `layer` says whether it tests rooms of the game itself (Live) or
/// of the code in kit/ (Matches).
void AddRoomTesterScene(engine::Templates& templates, const RoomTesterSettings& settings, RoomLayer layer);

}  // namespace game
