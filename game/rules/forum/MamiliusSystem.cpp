#include "game/rules/forum/MamiliusSystem.h"

namespace game {

void MamiliusSystem::LowerCost(Entity, std::vector<CostData>&) {}

}  // namespace game
