#include "game/rules/forum/SextusPompeiusSystem.h"

namespace game {

void SextusPompeiusSystem::UndoResult(Entity) {}

}  // namespace game
