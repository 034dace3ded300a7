#include "game/gameplay/log/AddLog.h"

namespace game {

void AddLog(engine::Node& /*parent*/) {}

}  // namespace game
