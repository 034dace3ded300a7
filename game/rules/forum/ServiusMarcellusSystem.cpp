#include "game/rules/forum/ServiusMarcellusSystem.h"

namespace game {

void ServiusMarcellusSystem::UndoResult(Entity) {}

}  // namespace game
