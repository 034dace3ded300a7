#include "game/rules/forum/MamercusSystem.h"

namespace game {

void MamercusSystem::LowerCost(Entity, std::vector<CostData>&) {}

}  // namespace game
