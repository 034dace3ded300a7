#pragma once

#include "game/online/protocol/RoomState.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

/// In games over days: until when somebody has to move once this step is made. Nothing where it changes no limit.
std::vector<Statement> LimitStatements(const RoomState& room, const RoomStep& step, int64_t now);

/// Names of rooms in which the time has run out, and how to read them.
Statement LateRoomsStatement(int64_t now);
Statement ForgetLimitStatement(const std::string& room);

/// Whom the game waits for.
std::vector<int32_t> ExpectedActors(const RoomState& room);

}  // namespace game::online
