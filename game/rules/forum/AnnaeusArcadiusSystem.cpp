#include "game/rules/forum/AnnaeusArcadiusSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

bool AnnaeusArcadiusSystem::IsMoveLegal(Entity, const std::vector<Entity>&) const {
  return Unimplemented;
}

}  // namespace game
