#include "game/rules/forum/EmeritusScipioSystem.h"

namespace game {

void EmeritusScipioSystem::UndoResult(Entity) {}

}  // namespace game
