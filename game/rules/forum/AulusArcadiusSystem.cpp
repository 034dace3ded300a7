#include "game/rules/forum/AulusArcadiusSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

bool AulusArcadiusSystem::IsMoveLegal(Entity) const {
  return Unimplemented;
}

void AulusArcadiusSystem::LowerCitiesCostIfPossible(int32_t, std::vector<CostData>&) {}

}  // namespace game
