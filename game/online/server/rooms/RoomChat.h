#pragma once

#include "game/online/protocol/RoomState.h"

namespace game::online {

/// What a member says with these changes; empty where he says nothing.
std::string SpokenIn(const std::vector<RoomChange>& changes);

/// A room keeps what was said last, for whoever comes later. Who has said it is known here, and not asked.
SetProperties KeepLine(const RoomState& room, int32_t author, const std::string& text, int64_t now);

}  // namespace game::online
