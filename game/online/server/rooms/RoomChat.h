#pragma once

#include "game/online/protocol/RoomState.h"

namespace game::online {

/// Returns the chat message that a member sends with these changes of the room; empty if there is none.
std::string ChatMessageIn(const std::vector<RoomChange>& changes);

/// Returns the change that stores a chat message in the room, for members who come later. If the room already has as
/// many messages as it may store, the new one replaces the oldest. The author's name is taken from the room, not from
/// the request.
SetProperties StoreChatMessage(const RoomState& room, int32_t author, const std::string& text, int64_t now);

}  // namespace game::online
