/*
 * Leaves the game unchanged after an action, as its hook is empty.
 */
#include "game/rules/fishmarket/EnableOrDisablePlayPraefectusPiscatusSystem.h"

namespace game {

void EnableOrDisablePlayPraefectusPiscatusSystem::AfterActionUpdate(Entity) {}

}  // namespace game
