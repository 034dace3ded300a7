#include "game/rules/forum/CursusArcadiusSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

int32_t CursusArcadiusSystem::GetFreeMovesCount(Entity, const std::vector<Entity>&, int32_t) const {
  return Unimplemented;
}

}  // namespace game
