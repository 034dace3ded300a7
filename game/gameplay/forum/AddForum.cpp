#include "game/gameplay/forum/AddForum.h"

namespace game {

void AddForum(engine::Node& /*parent*/) {}

}  // namespace game
