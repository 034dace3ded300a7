#include "game/rules/forum/MarcusSystem.h"

namespace game {

void MarcusSystem::LowerCost(Entity, std::vector<CostData>&, const engine::Buffer<BuildHousesA>&) {}

}  // namespace game
